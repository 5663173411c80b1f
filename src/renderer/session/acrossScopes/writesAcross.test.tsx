import { expect, test, vi } from 'vitest'

import { newObservation } from '#renderer/model/analysis/observations.ts'
import type { Command } from '#renderer/model/commands/command.ts'
import type { AnalysisLists } from '#renderer/model/repositories/analysisLists.ts'
import { refusalWords } from '#renderer/shell/writing/refusalWords.ts'
import { heldSteps } from '#renderer/storage/heldSteps/heldSteps.ts'
import { MemoryStore } from '#renderer/storage/transactions/memoryStore.ts'
import { useWorkspace } from '#renderer/workspace/workspaceParts.ts'
import { translator } from '#shared/words/translate.ts'
import { browserTexts } from '#test/drivers/browserTexts.ts'
import { openWorkspace, type WorkspaceOptions } from '#test/drivers/openWorkspace.tsx'
import { holds } from '#test/drivers/organisationOf.ts'

import { useOpenWrites, type WritesAcross } from './writesAcross.ts'

const t = translator('en')
const seen = (id: string) => newObservation({ id, number: 1, title: id, date: '2026-01-01', t })
const emptied = (read: ReadonlyMap<string, AnalysisLists>) =>
  new Map(Array.from(read, ([path, lists]) => [path, { ...lists, observations: [] }]))

const open = (options: WorkspaceOptions = {}) =>
  openWorkspace(
    { observations: [seen('here')] },
    { others: { 'sales/shop': { observations: [seen('below')] } }, children: null, ...options },
  )
type Opened = Awaited<ReturnType<typeof open>>
const seenIn = async ({ model, stored }: Opened) => [
  (model().observations ?? []).map(({ id }) => id),
  ((await stored('sales/shop'))?.model.observations ?? []).map(({ id }) => id),
]
const both = ['sales', 'sales/shop']

test('a change of two scopes lands in both, and undo says why it cannot take back one half', async () => {
  const workspace = await open()
  const answer = await workspace.act(() => workspace.parts.landAnalysis(both, emptied))
  expect(answer).toEqual({ ok: true, changed: ['sales/shop', 'sales'] })
  expect(await seenIn(workspace)).toEqual([[], []])

  workspace.command('undo')
  expect(workspace.toasts.at(-1)?.words).toContain('changed other scopes too')
  expect(await seenIn(workspace)).toEqual([[], []])
})

test('until a change of several scopes has landed, the next page would find all of it', async () => {
  const [texts, store] = [browserTexts(), new MemoryStore()]
  const page = (id: string, before = '') =>
    heldSteps('here', texts, { services: {}, page: { id, before }, store })
  const held = page('first')
  const holds = vi.spyOn(held, 'holdAcross')
  const workspace = await open({ heldSteps: held })
  await workspace.act(() => workspace.parts.landAnalysis(both, emptied))
  const { id } = (await workspace.stored())!
  expect(holds.mock.calls).toMatchObject([[{ id }, {}, [{ steps: [{}] }]]])
  await expect.poll(() => page('next', 'first').left()).toEqual([])
})

test.each<{ why: string; options?: WorkspaceOptions; paths?: readonly string[]; says: string }>([
  {
    why: 'one may only be read',
    options: { closed: ['sales/shop'] },
    says: '“sales/shop”: Nothing was written',
  },
  { why: 'one is gone', paths: ['sales', 'old'], says: '“old”: This scope no longer exists' },
])(
  'when $why, no scope changes and the person hears which it was',
  async ({ options, paths = both, says }) => {
    const workspace = await open(options)
    const answer = await workspace.act(() => workspace.parts.landAnalysis(paths, emptied))
    const words = refusalWords(answer, { s: workspace.s, nameOfScope: (path) => path })
    expect(words).toContain(says)
    expect(await seenIn(workspace)).toEqual([['here'], ['below']])
  },
)

test('people and units move over several scopes, by an agent with the barrier of deletions', async () => {
  const workspace = await open()
  const adds = (person: string): readonly Command[] => [
    { type: 'assignment.add', assignment: holds(person, 'seller', 'desk') },
  ]
  const moves = (person: string) => new Map(both.map((path) => [path, adds(person)]))
  expect(await workspace.act(() => workspace.parts.landInScopes(moves('ada')))).toMatchObject({ begun: 2 })
  expect(await workspace.act(() => workspace.parts.agentLandInScopes(moves('bo')))).toMatchObject({
    begun: 2,
  })
  workspace.command('undo')
  expect(workspace.toasts.at(-1)?.words).toBe(workspace.s('unitDelete.barrier'))
})

test('a type that the open scope could not be written with is told as unsaved', async () => {
  const made: { writes?: WritesAcross } = {}
  function Unsaving() {
    const { project, session } = useWorkspace()
    made.writes = useOpenWrites(project.path, session, () => Promise.reject(new Error('offline')))
    return null
  }
  const { act } = await open({ children: <Unsaving /> })
  const answer = await act(() => made.writes!.typeScope('sales', 'team'))
  expect(answer).toEqual({ ok: true, unsaved: true })
})
