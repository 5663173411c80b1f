import { beforeEach, expect, test, vi } from 'vitest'

import type { Command } from '#renderer/model/commands/command.ts'
import { startedEvaluation } from '#renderer/model/evaluations/evaluationCommands.ts'
import { withCell } from '#renderer/model/evaluations/readComparison.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { CoverageCell } from '#renderer/model/kinds/evaluation.ts'
import { writeRefusals } from '#renderer/model/refusedWrites/refusedWrites.ts'
import { changeScope, ensureScope } from '#renderer/model/repositories/changeScopes.ts'
import { modelsOf, readScope, summaryOf } from '#renderer/model/repositories/readScopes.ts'
import type { Repositories } from '#renderer/model/repositories/repositories.ts'
import { watchRepositories } from '#renderer/model/repositories/watchRepositories.ts'
import { writeIn } from '#renderer/model/repositories/writeInScope.ts'
import { indexScopes } from '#renderer/model/treeIndex/treeIndex.ts'
import { memoryRepositories } from '#renderer/storage/browser/memoryRepositories.ts'
import { ShellError } from '#shared/words/shellError.ts'
import { translator } from '#shared/words/translate.ts'

import { blocksAccess, type BlocksGiven } from './blocksAccess.ts'
import { moveBlock } from './moveBlock.ts'
import { needSet } from './needEdits.ts'
import { writtenMeanwhile } from './writtenMeanwhile.ts'

const t = translator('en')
const log: Element = {
  id: 'log',
  kind: 'buildingBlock',
  name: 'Log',
  lifecycle: 'live',
  description: 'Why\n\n![Flow](image:flow.png)',
  capabilities: [
    { id: 'order', text: 'Order' },
    { id: 'speed', text: 'Speed' },
  ],
  contexts: [{ id: 'till', name: 'Till', needs: { order: 4 } }],
  sbbs: [{ id: 'kafka', name: 'Kafka', sort: 'product', status: 'candidate' }],
}
const evaluation = { ...startedEvaluation({ scope: 'it', id: 'log' }, ['till']), options: ['kafka'] }
const about = { kind: 'element', id: 'log' } as const
const by = { person: 'ada' }
const decision = {
  id: 'adr',
  number: 1,
  title: 'Use Kafka',
  status: 'accepted',
  date: '2030-01-01',
  body: '',
  signers: [],
  chooses: { evaluation: evaluation.id, option: 'kafka' },
}
let repositories: Repositories
let told: string[]

const write = (path: string, ...commands: Command[]) => changeScope(repositories.scopes, path, () => commands)
const modelAt = async (path: string) => (await readScope(repositories.scopes, path))!.model

beforeEach(async () => {
  repositories = memoryRepositories()
  told = []
  for (const path of ['it', 'sales', 'care']) await ensureScope(repositories.scopes, path, { name: path })
  await write(
    'it',
    { type: 'element.create', element: log },
    {
      type: 'citation.add',
      citation: {
        id: 'ci',
        about,
        principle: { scope: '', id: 'open' },
        stance: 'supports',
        on: '2030-01-01',
      },
    },
    { type: 'comment.add', comment: { id: 'c1', about, by, at: '2030-01-01T09:00:00Z', body: 'Why?' } },
    {
      type: 'comment.add',
      comment: { id: 'c2', about, by, at: '2030-01-02T09:00:00Z', body: 'So.', replyTo: 'c1' },
    },
  )
  await write('care', { type: 'evaluation.add', evaluation }, { type: 'decision.add', decision })
})

/** What one person's page knows now. */
async function given(closed: readonly string[] = []): Promise<BlocksGiven> {
  const { scopes, index } = repositories
  const writable = (path: string) => !closed.includes(path)
  let made = 0
  return {
    tree: summaryOf(await scopes.tree()),
    index: indexScopes(modelsOf(await index.read())),
    repositories,
    today: '2030-06-15',
    writable,
    writeIn: (path, change) => writeIn({ scopes, writable }, path, change),
    nameOfScope: (path) => path || 'Vennmark',
    treeChanged() {},
    makeId: (prefix) => `${prefix}-${(made += 1)}`,
    notify: (words) => void told.push(words),
    failed: (_where, _cause, key = '') => void told.push(t(key)),
    t,
  }
}
const blocks = async (closed?: readonly string[]) => blocksAccess(await given(closed))

test('two people who rate one comparison at once lose nothing, and the proposal holds both', async () => {
  const [one, other] = [await blocks(), await blocks()]
  const rated = await Promise.all([
    one.updateEvaluation('care', evaluation.id, (now) => withCell(now, 'kafka', 'order', { level: 4 })),
    other.updateEvaluation('care', evaluation.id, (now) => withCell(now, 'kafka', 'speed', { level: 2 })),
    other.update('log', needSet('till', 'speed', 2)),
    one.update('log', needSet('till', 'order', 3)),
  ])
  expect([rated, told]).toEqual([[true, true, true, true], []])

  // Both still show the comparison as it was.
  const id = await one.propose('care', evaluation.id, 'kafka')
  const { decisions, citations } = await modelAt('care')
  expect(decisions?.find((each) => each.id === id)).toMatchObject({ number: 2, status: 'proposed' })
  expect(decisions?.at(-1)?.body).toContain('Kafka — 100 %')
  expect(citations).toMatchObject([{ about: { kind: 'decision', id }, stance: 'supports' }])
})

test.each([
  { what: 'a scope that may not be written', closed: ['it', 'care'], says: t('shell.scopeReadOnly') },
  { what: 'records that are gone', says: t('command.gone') },
])('a change to $what is refused, and said to be', async ({ closed, says }) => {
  const access = await blocks(closed)
  if (!closed) await write('it', { type: 'element.delete', id: 'log' })
  if (!closed) await write('care', { type: 'evaluation.remove', id: evaluation.id })
  expect(await access.update('log', () => ({ name: 'X' }))).toBe(false)
  expect(await access.updateEvaluation('care', evaluation.id, (now) => ({ ...now, options: [] }))).toBe(false)
  expect(told).toEqual([says, says])
})

test('what others have written meanwhile stands, and the person is told what it is', async () => {
  const access = await blocks()
  expect(await access.update('log', needSet('till', 'order', 1), () => 'Theirs')).toBe(false)
  expect(told).toEqual(['Theirs'])
  expect((await modelAt('it')).elements).toEqual([log])
})

test('another try of a refused write says what others have written meanwhile, too', async () => {
  const kept = repositories
  const refused = writeRefusals(vi.fn(), vi.fn())
  vi.spyOn(kept.scopes, 'apply').mockRejectedValueOnce(new ShellError('shell.storageFull'))
  repositories = watchRepositories(kept, refused)
  const isTheirs = ({ name }: Element) => (name === 'Theirs' ? 'Theirs' : undefined)
  expect(await (await blocks()).update('log', needSet('till', 'order', 1), isTheirs)).toBe(false)
  repositories = kept
  await write('it', { type: 'element.update', id: 'log', patch: { name: 'Theirs' } })
  expect(await refused.retry()).toBe(false)
  expect(told).toEqual([t('shell.storageFull'), 'Theirs'])
})

test.each<{ what: string; said: Partial<CoverageCell>; now: CoverageCell; isTold: boolean }>([
  { what: 'of another field', said: { level: 2 }, now: { level: 1, how: 'By hand' }, isTold: false },
  { what: 'that say the same', said: { level: 2 }, now: { level: 2 }, isTold: false },
  { what: 'that would be lost', said: { level: 2 }, now: { level: 3 }, isTold: true },
  { what: 'that would be lost too', said: { how: 'Alone' }, now: { level: 1, how: 'By hand' }, isTold: true },
])('a cell is written unless it holds words $what', ({ said, now, isTold }) => {
  const words = writtenMeanwhile({ saw: { level: 1 }, said, now }, () => 'Theirs', t)
  expect(words?.includes('Theirs') ?? false).toBe(isTold)
})

test('a scope that compares begins with what another one rated, but not with its choice', async () => {
  await write('care', { type: 'evaluation.update', id: evaluation.id, patch: { chosen: 'kafka' } })
  const access = await blocks()
  expect(access.evaluateChoices('log').map(({ path }) => path)).toEqual(['', 'it', 'sales'])
  expect(await access.evaluate('log', 'sales', [], 'care')).toBe(true)
  expect((await modelAt('sales')).evaluations).toEqual([{ ...evaluation, contexts: [] }])
  expect((await blocks()).blocksAt('sales').map(({ scope }) => scope)).toEqual(['it'])
})

const PICTURE = { name: 'flow.png', mediaType: 'image/png', size: 3, width: 0, height: 0 }

async function addPicture(path: string, bytes: Uint8Array) {
  const scope = (await readScope(repositories.scopes, path))!
  const kept = await repositories.images.put(scope.id, PICTURE.name, bytes)
  await write(path, { type: 'image.add', image: { ...PICTURE, ...kept } })
}

test('a block moves with all that hangs on it, and comes home again', async () => {
  await addPicture('it', Uint8Array.of(1, 2, 3))
  expect(await (await blocks()).move('log', 'sales')).toBe(true)

  expect(await modelAt('it')).toMatchObject({ elements: [] })
  expect(await readScope(repositories.scopes, 'sales')).toMatchObject({
    images: [PICTURE],
    model: {
      elements: [log],
      citations: [{ id: 'ci' }],
      comments: [
        { id: 'c1', from: { ...about, scope: 'it' } },
        { id: 'c2', replyTo: 'c1' },
      ],
    },
  })
  const id = 'sales~log'
  expect(await modelAt('care')).toMatchObject({
    evaluations: [{ id, block: { scope: 'sales', id: 'log' } }],
    decisions: [{ chooses: { evaluation: id, option: 'kafka' } }],
  })

  expect(await (await blocks()).move('log', 'it')).toBe(true)
  expect((await modelAt('it')).comments?.map(({ from }) => from)).toEqual([undefined, undefined])
  expect((await modelAt('care')).evaluations).toEqual([evaluation])
})

test('a block whose picture could not be kept stays, and no picture waits for another try without it', async () => {
  await addPicture('it', Uint8Array.of(1, 2, 3))
  vi.spyOn(repositories.images, 'put').mockRejectedValueOnce(new ShellError('shell.storageFull'))
  const refused = writeRefusals(vi.fn(), vi.fn())
  repositories = watchRepositories(repositories, refused)
  expect(await (await blocks()).move('log', 'sales')).toBe(false)
  expect(refused.list()).toEqual([])
  expect(await (await blocks()).move('log', 'sales')).toBe(true)
})

test('where a decision is about the block, a stand-in stays that says nothing of its own', async () => {
  await write('it', { type: 'decision.add', decision: { ...decision, subjectId: 'log' } })
  expect(await (await blocks()).move('log', 'sales')).toBe(true)
  const [standIn] = (await modelAt('it')).elements
  expect(standIn).toMatchObject({ id: 'log', name: 'Log', ref: 'sales' })
  expect(Object.keys(standIn!)).not.toContain('sbbs')

  // The definition takes the place of the stand-in.
  expect(await (await blocks()).move('log', 'it')).toBe(true)
  expect((await modelAt('it')).elements).toMatchObject([log])
  expect((await modelAt('it')).elements[0]).not.toHaveProperty('ref')
})

test.each<{ what: string; closed?: string[]; before?: () => Promise<unknown>; says: string }>([
  {
    what: 'a scope that compares it may not be written',
    closed: ['care'],
    says: t('blocks.moveNotAllowed', { scope: 'care' }),
  },
  {
    what: 'another picture has the name of one that it shows',
    async before() {
      await addPicture('it', Uint8Array.of(1, 2, 3))
      await addPicture('sales', Uint8Array.of(4, 5, 6))
    },
    says: t('blocks.movePictureTaken', { scope: 'sales', picture: 'flow.png' }),
  },
  {
    what: 'a comparison would meet another one',
    before: () =>
      write('care', {
        type: 'evaluation.add',
        evaluation: startedEvaluation({ scope: 'sales', id: 'log' }, []),
      }),
    says: t('blocks.moveComparedTwice', { scope: 'care' }),
  },
  {
    what: 'the scope defines one of the same id',
    before: () => write('sales', { type: 'element.create', element: { ...log, name: 'Other' } }),
    says: t('blocks.moveTaken', { scope: 'sales' }),
  },
])('a block stays, whole, where $what', async ({ closed, before, says }) => {
  await before?.()
  const stood = await Promise.all(['it', 'sales', 'care'].map(modelAt))
  expect(await moveBlock(await given(closed), { block: 'log', from: 'it', to: 'sales' })).toBe(false)
  expect(told).toEqual([says])
  expect(await Promise.all(['it', 'sales', 'care'].map(modelAt))).toEqual(stood)
})
