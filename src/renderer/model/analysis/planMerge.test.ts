import { expect, test } from 'vitest'

import { translator } from '#shared/words/translate.ts'

import { landsAndReturns } from '../../../../test/drivers/landsAndReturns.ts'
import { causesToCommands, solutionsToCommands } from '../allCommands/listsToCommands.ts'
import { transaction } from '../commands/command.ts'
import type { Cause, CauseLink, CauseStrength } from '../kinds/cause.ts'
import type { Comment } from '../kinds/comment.ts'
import type { Observation } from '../kinds/observation.ts'
import { fromArrays } from '../kinds/workingModel.ts'
import type { RecordAddress, ScopeAnalysis } from './analysisWork.ts'
import { observationDefaults, withMergedDescriptions } from './mergedDefaults.ts'
import { newObservation } from './observations.ts'
import { type MergeRequest, planMerge, scopesForMerge } from './planMerge.ts'
import { newSolution } from './solutions.ts'

const t = translator('en')
const date = '2025-03-01'
const at = (id: string, scope = 'sales'): RecordAddress => ({ scope, id })
const to = (id: string, strength: CauseStrength = 'normal', scope?: string): CauseLink => ({
  id,
  ...(scope !== undefined && { scope }),
  strength,
})
const seen = (id: string, more: Partial<Observation> = {}): Observation => ({
  ...newObservation({ id, number: 1, title: id, date, t }),
  ...more,
})
const cause = (id: string, explains: readonly CauseLink[] = [], more: Partial<Cause> = {}): Cause => ({
  id,
  number: 1,
  title: id,
  state: 'assumed',
  body: '',
  explains,
  ...more,
})
const solution = (id: string, ...causes: string[]) =>
  newSolution({ id, number: 1, title: id, date, t, addresses: causes.map((each) => to(each, 'weak')) })
const read = (lists: Partial<ScopeAnalysis>): ScopeAnalysis => ({
  scope: 'sales',
  observations: [],
  causes: [],
  solutions: [],
  experiments: [],
  ...lists,
})
const comment = (id: string, about: string): Comment => ({
  id,
  about: { kind: 'observation', id: about },
  by: { person: 'ada' },
  at: date,
  body: id,
})

const merged = { history: [{ date, kind: 'merged', id: 'x' }] } as const

const planned = (request: MergeRequest) => {
  const plan = planMerge(request)
  if (!plan.ok) expect.fail(`refused: ${plan.refusal}`)
  return plan
}
const causeMerge = (
  causes: readonly Cause[],
  absorbed: readonly string[],
  more: Partial<ScopeAnalysis> = {},
) => ({
  kind: 'cause' as const,
  survivor: at('stays'),
  absorbed: absorbed.map((id) => at(id)),
  scopes: [read({ causes, ...more })],
  date,
})

test('observations of two scopes become one, with all that was seen, said and explained', () => {
  const here = read({
    observations: [
      seen('late', { seen: 2, about: ['crm'] }),
      seen('slow', { about: ['erp'], where: 'Desk' }),
    ],
    causes: [cause('haste', [to('slow', 'weak'), to('late', 'strong')])],
    comments: [comment('a', 'slow')],
  })
  const below = read({
    scope: 'a/b',
    observations: [seen('stuck', { seen: 3 })],
    comments: [comment('b', 'stuck')],
  })
  const request: MergeRequest = {
    kind: 'observation',
    survivor: at('late'),
    absorbed: [at('slow'), at('stuck', 'a/b'), at('slow')],
    scopes: [below, here],
    date,
    values: { title: ' Too late ', where: 'Shop' },
  }
  const { links, writes, survivor, comments } = planned(request)

  expect(survivor).toMatchObject({
    title: 'Too late',
    where: 'Shop',
    about: ['crm', 'erp'],
    seen: 6,
    history: [
      { kind: 'recorded' },
      { date, kind: 'absorbed', id: 'slow', seen: 1 },
      { date, kind: 'absorbed', id: 'stuck', scope: 'a/b', seen: 3 },
    ],
  })
  expect(writes.map(({ scope }) => scope)).toEqual(['sales', 'a/b'])
  expect(links).toMatchObject([{ both: true, offered: 'strong' }])
  expect(writes[0]?.causes[0]?.explains).toEqual([to('late', 'strong')])
  const [stuck] = below.observations
  expect(writes[1]?.observations).toEqual([
    { ...stuck, history: [...stuck!.history, { date, kind: 'merged', id: 'late', scope: 'sales' }] },
  ])
  expect([comments, writes[0]?.comments?.map(({ about }) => about.id), writes[1]?.comments]).toEqual([
    2,
    ['late', 'late'],
    [],
  ])

  const unread = { ...request, scopes: [below, read({ observations: here.observations })] }
  expect(planned(unread).comments).toBe(0)
})

const moved = { history: [{ date, kind: 'moved', id: 'x', scope: 'b' }] } as const

test.each<{ refusal: string; absorbed: string[]; record?: string; values?: object }>([
  { refusal: 'nothing', absorbed: [] },
  { refusal: 'survivorAbsorbed', absorbed: ['stays'], record: 'stays' },
  { refusal: 'missing', absorbed: ['constructor'], record: 'constructor' },
  { refusal: 'missing', absorbed: ['moved'], record: 'moved' },
  { refusal: 'merged', absorbed: ['merged'], record: 'merged' },
  { refusal: 'merged', absorbed: ['taken'], record: 'taken' },
  { refusal: 'archived', absorbed: ['archived'], record: 'archived' },
  { refusal: 'mixedTone', absorbed: ['problem', 'bright'], record: 'bright' },
  { refusal: 'notADay', absorbed: ['problem'], values: { date: 'soon' } },
])('observations are not merged: $refusal', ({ refusal, absorbed, record, values }) => {
  const observations = [
    seen('stays'),
    seen('moved', moved),
    seen('merged', merged),
    seen('taken'),
    seen('archived', { archived: true }),
    seen('problem', { tone: 'problem' }),
    seen('bright', { tone: 'bright' }),
  ]
  const above = seen('above', { history: [{ date, kind: 'absorbed', id: 'taken', scope: 'sales' }] })
  const plan = planMerge({
    kind: 'observation',
    survivor: at('stays'),
    absorbed: absorbed.map((id) => at(id)),
    scopes: [read({ observations }), read({ scope: '', observations: [above] })],
    date,
    values,
  })
  expect(plan).toEqual({ ok: false, refusal, ...(record && { record: at(record) }), links: [] })
})

test('links that meet land once, in the place and with the strength of the firmest', () => {
  const causes = [
    cause('stays', [to('late'), to('other')]),
    cause('one', [to('late', 'weak')]),
    cause('two', [to('new', 'weak'), to('late', 'strong')]),
    cause('deep', [to('one', 'strong'), to('other'), to('two', 'weak')]),
    cause('old', [to('one')], merged),
  ]
  const request = causeMerge(causes, ['one', 'two'], {
    observations: ['late', 'other', 'new'].map((id) => seen(id)),
  })
  const { links, writes } = planned(request)
  const landing = links.filter(({ target }) => target.id === 'late')
  expect(landing).toMatchObject([
    { both: true, offered: 'strong' },
    { both: true, offered: 'strong' },
  ])
  expect(writes[0]?.causes.map(({ explains }) => explains)).toEqual([
    [to('late', 'strong'), to('other'), to('new', 'weak')],
    [],
    [],
    [to('stays', 'strong'), to('other')],
    [to('one')],
  ])

  const key = landing[0]?.key ?? ''
  const chosen = planned({
    ...request,
    choices: { [key]: { strength: 'weak' }, [landing[1]?.key ?? '']: { move: false } },
  })
  expect(chosen.writes[0]?.causes.slice(0, 3).map(({ explains }) => explains)).toEqual([
    [to('late', 'weak'), to('other'), to('new', 'weak')],
    [],
    [to('late', 'strong')],
  ])
})

test.each<{ refusal: string; causes: readonly Cause[]; values?: { root: boolean } }>([
  { refusal: 'self', causes: [cause('goes', [to('stays')])] },
  { refusal: 'loop', causes: [cause('goes', [to('mid')]), cause('mid', [to('stays')])] },
  { refusal: 'root', causes: [cause('goes'), cause('high', [to('goes')])], values: { root: true } },
  { refusal: 'root', causes: [cause('goes', [to('end')]), cause('end', [], { root: true })] },
  { refusal: 'merged', causes: [cause('goes', [to('old')]), cause('old', [], merged)] },
  { refusal: 'unknown', causes: [cause('goes', [to('lost')])] },
  { refusal: 'unknown', causes: [cause('goes', [to('lost', 'weak', 'sales/emea')])] },
  { refusal: 'upward', causes: [cause('goes', [to('top', 'weak', '')])] },
  { refusal: 'sideways', causes: [cause('goes', [to('side', 'weak', 'it')])] },
  { refusal: 'observationBelow', causes: [cause('goes', [to('low', 'weak', 'sales/apac')])] },
  { refusal: 'observationElsewhere', causes: [cause('goes', [to('far', 'weak', 'it')])] },
])('a link stays on the absorbed cause: $refusal', ({ refusal, causes, values }) => {
  const request = causeMerge([cause('stays'), ...causes], ['goes'])
  const scopes = [
    ...request.scopes,
    read({ scope: '', causes: [cause('top')] }),
    read({ scope: 'it', causes: [cause('side')], observations: [seen('far')] }),
    read({ scope: 'sales/apac', observations: [seen('low')] }),
  ]
  const { links, writes } = planned({ ...request, scopes, values })
  expect(links).toMatchObject([{ refusal, moves: false }])
  expect(writes[0]?.causes[0]?.explains).toEqual([])
})

test('a cause no longer explains what it took in, and explains what that did', () => {
  const lower = cause('lower')
  const stays = cause('stays', [to('goes', 'strong'), to('lower', 'weak', 'sales/emea'), to('other')])
  const request = causeMerge([stays, cause('goes', [to('deep')]), cause('other'), cause('deep')], ['goes'])
  const { survivor } = planned({
    ...request,
    absorbed: [...request.absorbed, at('lower', 'sales/emea')],
    scopes: [...request.scopes, read({ scope: 'sales/emea', causes: [lower] })],
  })
  expect(survivor).toHaveProperty('explains', [to('other'), to('deep')])
})

test('solutions follow a root cause within its scope', () => {
  const teach = { ...solution('teach'), addresses: [to('goes', 'weak'), to('stays', 'strong')] }
  const solutions = [teach, solution('rest', 'goes')]
  const causes = [cause('stays', [], { root: true }), cause('goes', [], { root: true })]
  const request = causeMerge(causes, ['goes'], { solutions })
  const { writes } = planned(request)
  expect(writes[0]?.solutions.map(({ addresses }) => addresses)).toEqual([
    [to('stays', 'strong')],
    [to('stays', 'weak')],
  ])

  const elsewhere = read({ scope: 'it', causes: [cause('far')], solutions: [solution('train', 'far')] })
  const across = { ...request, absorbed: [at('far', 'it')], scopes: [...request.scopes, elsewhere] }
  expect(planned(across).links).toMatchObject([{ refusal: 'solutionElsewhere' }])
  const plain = causeMerge([cause('stays'), cause('goes', [], { root: true })], ['goes'], {
    solutions: [solution('s', 'goes')],
  })
  expect(planned(plain).links).toMatchObject([{ refusal: 'notRoot' }])
})

test('causes of two scopes become one that is as it was settled, and each tells where it went', () => {
  const far = cause('far', [], { body: 'Far', root: true })
  const below = to('low', 'normal', 'sales/emea')
  const request = causeMerge([cause('stays', [], { state: 'verified' }), cause('goes', [below])], ['goes'])
  const { writes } = planned({
    ...request,
    absorbed: [at('goes'), at('far', 'it')],
    scopes: [
      ...request.scopes,
      read({ scope: 'it', causes: [far] }),
      read({ scope: 'sales/emea', causes: [cause('low')] }),
    ],
    values: { title: 'Haste', state: 'verified', body: 'Both' },
  })
  expect(writes.map(({ causes }) => causes)).toEqual([
    [
      {
        ...cause('stays', [below], { title: 'Haste', state: 'verified', body: 'Both' }),
        history: [
          { date, kind: 'absorbed', id: 'goes' },
          { date, kind: 'absorbed', id: 'far', scope: 'it' },
        ],
      },
      { ...cause('goes'), history: [{ date, kind: 'merged', id: 'stays' }] },
    ],
    [{ ...far, history: [{ date, kind: 'merged', id: 'stays', scope: 'sales' }] }],
  ])
})

test.each([
  { refusal: 'unverified', values: { state: 'verified' } as const },
  { refusal: 'command.rootExplained', values: { root: true } },
  { refusal: 'command.rootAddressed', held: { root: true } as const, values: { root: false } },
])('causes are not merged: $refusal', ({ refusal, held, values }) => {
  const survivor = cause('stays', [], held)
  const causes = [survivor, cause('goes'), cause('deep', [to('stays')])]
  const request = causeMerge(causes, ['goes'], { solutions: [solution('teach', 'stays')] })
  expect(planMerge({ ...request, values })).toMatchObject({ ok: false, refusal })
})

test('a merge that makes the survivor a root cause lands as one step, and comes back', () => {
  const causes = [cause('stays', [to('late')]), cause('goes', [to('stays')], { root: true })]
  const solutions = [solution('teach', 'goes')]
  const { writes } = planned({ ...causeMerge(causes, ['goes'], { solutions }), values: { root: true } })
  const model = fromArrays({ name: 'Sales', elements: [], relations: [], diagrams: [], causes, solutions })
  const [written] = writes
  const step = transaction([
    ...causesToCommands(model, written?.causes ?? []),
    ...solutionsToCommands(model, written?.solutions ?? []),
  ])
  expect(landsAndReturns(model, step).causes?.get('stays')?.root).toBe(true)
})

test('a merge reads every scope above its records, and those that their causes reach', () => {
  const scopes = [read({ causes: [cause('stays', [to('x', 'weak', 'sales/emea'), to('y')])] })]
  expect(scopesForMerge('cause', [at('stays'), at('far', 'it/ops')], scopes)).toEqual([
    '',
    'it',
    'it/ops',
    'sales',
    'sales/emea',
  ])
})

test('the form starts from the survivor, the first day and all that the records are about', () => {
  const survivor = seen('a', { about: ['crm'], date: 'once', body: 'Mine \n' })
  const others = [seen('b', { about: ['erp', 'crm'], date: '2025-02-01' }), seen('c')]
  expect(observationDefaults(survivor, others)).toMatchObject({ about: ['crm', 'erp'], date: '2025-02-01' })
  const described = withMergedDescriptions(
    survivor.body,
    [
      { label: 'OB-0002', body: ' Yours ' },
      { label: 'OB-0003', body: ' ' },
      { label: 'OB-0004', scope: 'Sales', body: 'Theirs' },
    ],
    t,
  )
  expect(described).toBe('Mine\n\n## From OB-0002\n\nYours\n\n## From OB-0004 in Sales\n\nTheirs\n')
})
