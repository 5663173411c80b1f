/*
 * Checks the rules for solutions and experiments, from the gates of an idea to what is seen after
 * a solution is built. Small builders create records and set the state or outcome directly, so a
 * case can start anywhere without walking the steps before it. Many expectations use toBe on a
 * list or record: an operation that is refused or has nothing to change must return the very
 * object it was given.
 */
import { expect, test } from 'vitest'

import { translator } from '#shared/words/translate.ts'

import type { Cause } from '../kinds/cause.ts'
import type { Experiment, ExperimentOutcome } from '../kinds/experiment.ts'
import type { Observation } from '../kinds/observation.ts'
import type { Solution, SolutionState } from '../kinds/solution.ts'
import {
  concludeExperiment,
  newExperiment,
  setTestStrength,
  testStrength,
  updateExperiment,
} from './experiments.ts'
import { newObservation } from './observations.ts'
import { moveSolution, openItems, solutionGate } from './solutionGate.ts'
import {
  implementedOn,
  rootsFromSolutions,
  seenSinceImplemented,
  solutionPhase,
  solutionQuestions,
} from './solutionResults.ts'
import {
  addressCause,
  decisionHolds,
  dropSolution,
  newSolution,
  planExperiment,
  planHolds,
  removeSolution,
  reopenWithdraws,
  restoreSolution,
  rootsWithoutSolution,
  updateSolution,
  waiveExperiment,
} from './solutions.ts'

const t = translator('en')
const day = '2025-03-01'
/**
 * The state is set without a move, so the history holds just the proposed event whatever the state
 * is. Fields in more win over everything else.
 */
const solution = (id: string, state: SolutionState, more: Partial<Solution> = {}): Solution => ({
  ...newSolution({ id, number: 1, title: id, date: day, t }),
  state,
  ...more,
})
const experiment = (id: string, tests: readonly string[], outcome: ExperimentOutcome): Experiment => ({
  ...newExperiment({ id, number: 1, title: id, tests, hypothesis: 'It helps', t }),
  outcome,
})
/**
 * Meets four of the six items of an idea; triedBefore and whyNow are left for each case to settle.
 */
const shape = {
  addresses: [{ id: 'haste', strength: 'strong' }],
  benefit: 'large',
  cost: 'small',
  validatedWith: ['Desk'],
} as const
const attempts = [{ what: 'Posters', why: 'Nobody read them' }]

// An empty list means that the gate stands open, undefined that there is no gate. The rows with a
// waiver show where it counts: not on the way to testing, but on the way to proven and to adopted.
test.each<{ solution: Solution; open: readonly string[] | undefined }>([
  {
    solution: solution('bare', 'idea'),
    open: ['addresses', 'benefit', 'cost', 'validatedWith', 'triedBefore', 'whyNow'],
  },
  { solution: solution('new', 'idea', { ...shape, noneKnown: true }), open: [] },
  { solution: solution('tried', 'idea', { ...shape, attempts, noneKnown: true }), open: ['whyNow'] },
  { solution: solution('refuted', 'shaped'), open: ['experimentPlanned'] },
  { solution: solution('waived', 'shaped', { waived: 'Law' }), open: ['experimentPlanned'] },
  { solution: solution('waived', 'testing', { waived: 'Law' }), open: [] },
  { solution: solution('waived', 'proven', { waived: 'Law', decision: 'x' }), open: ['decisionAccepted'] },
  { solution: solution('done', 'adopted'), open: undefined },
])('the gate of $solution.id in $solution.state asks for $open', ({ solution: at, open }) => {
  // The one experiment tests only the solution called refuted, and its outcome keeps it from
  // counting as planned. The other rows have no experiment at all.
  const context = { experiments: [experiment('e', ['refuted'], 'refuted')], decisions: [] }
  const gate = solutionGate(at, context)
  expect(gate && openItems(gate)).toEqual(open)
})

// An undefined refusal means that the move succeeds. Testing to proven fails for want of proof,
// while testing to shaped needs none. The last two rows differ only in the status of the decision.
test.each<{ from: SolutionState; to: SolutionState; decided?: boolean; refusal: string | undefined }>([
  { from: 'idea', to: 'testing', refusal: 'notAdjacent' },
  { from: 'dropped', to: 'idea', refusal: 'notAdjacent' },
  { from: 'testing', to: 'proven', refusal: 'gate' },
  { from: 'testing', to: 'shaped', refusal: undefined },
  { from: 'adopted', to: 'proven', decided: true, refusal: 'decided' },
  { from: 'adopted', to: 'proven', refusal: undefined },
])('from $from to $to: $refusal', ({ from, to, decided, refusal }) => {
  const list = [solution('s', from, { decision: 'adr' })]
  const decisions = [{ id: 'adr', status: decided ? 'accepted' : 'superseded' }] as const
  const moved = moveSolution(list, 's', to, day, { experiments: [], decisions })
  // Compares the whole solution, so a move that touched more than state and history would fail.
  expect(moved.ok ? moved.solutions[0] : moved.refusal).toEqual(
    refusal ?? {
      ...list[0],
      state: to,
      history: [...(list[0]?.history ?? []), { date: day, kind: 'moved', to }],
    },
  )
})

test('a planned experiment takes the shaped solutions on to testing, and none for an idea', () => {
  const solutions = [solution('a', 'shaped'), solution('b', 'testing'), solution('c', 'idea')]
  const work = { solutions, experiments: [] }
  const planned = planExperiment(work, experiment('e', ['a', 'b'], 'planned'), day)
  expect(planned.solutions.map(({ state }) => state)).toEqual(['testing', 'testing', 'idea'])
  // This one was in testing already, so it stays the same object and gets no further event.
  expect(planned.solutions[1]).toBe(solutions[1])
  // A single idea among the tested solutions refuses the whole plan: the shaped one does not move
  // either, and the experiment is not added.
  expect(planExperiment(work, experiment('e', ['a', 'c'], 'planned'), day)).toBe(work)
})

test('a solution is kept tidy, and takes on causes only until it is tested', () => {
  const list = [solution('s', 'testing', shape)]
  // Each value tests one rule of tidying. Blanks around the title go, an undefined benefit and a
  // blank whyNow are cleared, and a false noneKnown is not stored. The three names become one
  // Desk. The first attempt loses its blank time, and the second disappears because both its texts
  // are blank.
  const said = {
    title: ' S ',
    benefit: undefined,
    whyNow: ' ',
    noneKnown: false,
    validatedWith: ['Desk ', 'Desk', ''],
    attempts: [
      { when: ' ', what: ' Posters', why: '' },
      { what: '', why: ' ' },
    ],
  }
  const { benefit: _benefit, ...rest } = solution('s', 'testing', shape)
  expect(updateSolution(list, 's', said)).toEqual([
    { ...rest, title: 'S', attempts: [{ what: 'Posters', why: '' }] },
  ])
  // The cause is addressed already, so its strength may change even in testing; a new cause is
  // turned away in that state.
  expect(addressCause(list, 's', { id: 'haste', strength: 'weak' })[0]?.addresses).toEqual([
    { id: 'haste', strength: 'weak' },
  ])
  expect(addressCause(list, 's', { id: 'other', strength: 'weak' })).toBe(list)
})

test('a dropped solution keeps its reason until it comes back to where it was', () => {
  const list = [solution('s', 'testing'), solution('done', 'adopted')]
  const dropped = dropSolution(list, 's', ' Too dear ', day)
  expect(dropped[0]).toMatchObject({ state: 'dropped', droppedFrom: 'testing', dropNote: 'Too dear' })
  // Neither call has an effect: a blank reason drops nothing, and an adopted solution cannot be
  // dropped.
  expect(dropSolution(dropSolution(list, 's', ' ', day), 'done', 'x', day)).toBe(list)
  // Dropping and restoring each add an event to the first one, so the history is cut to one entry
  // before the comparison. What remains shows that the state is back and the note on dropping is
  // gone.
  const { history, ...back } = restoreSolution(dropped, 's', day)[0] ?? solution('x', 'idea')
  expect({ ...back, history: history.slice(0, 1) }).toEqual(list[0])
})

test('a decision that was turned down and a plan that is gone leave room for others', () => {
  const linked = { decision: 'adr', plan: 'p' }
  const holds = (status: 'accepted' | 'rejected') => decisionHolds(linked, [{ id: 'adr', status }])
  // Without a named decision nothing holds, just as with a rejected one.
  expect([holds('accepted'), holds('rejected'), decisionHolds({}, [])]).toEqual([true, false, false])
  expect([planHolds(linked, [{ id: 'p' }]), planHolds(linked, [])]).toEqual([true, false])
})

test('proof is withdrawn from those that one experiment alone had proved', () => {
  // All four are tested by the confirmed experiment e. Without it, b still has f, c has its
  // waiver, and d is in testing, where no proof is needed yet. Only a loses its proof.
  const solutions = [
    solution('a', 'proven'),
    solution('b', 'adopted'),
    ...waiveExperiment([solution('c', 'proven')], 'c', 'Law', day),
    solution('d', 'testing'),
  ]
  const experiments = [
    experiment('e', ['a', 'b', 'c', 'd'], 'confirmed'),
    experiment('f', ['b'], 'confirmed'),
  ]
  expect(reopenWithdraws({ solutions, experiments }, 'e').map(({ id }) => id)).toEqual(['a'])
  // The second experiment tested b alone; it stays in the list with nothing left to test.
  expect(removeSolution({ solutions, experiments }, 'b').experiments[1]?.tests).toEqual([])
})

test('an experiment says how firmly it bears on what it tests, and nothing of the rest', () => {
  // Every plain object inherits a property called constructor, so a careless lookup of a strength
  // under that id would find a function where normal is expected.
  const list = [experiment('e', ['a', 'constructor'], 'planned')]
  const firm = setTestStrength(list, 'e', 'a', 'strong')
  expect(firm[0]?.strength).toEqual({ a: 'strong' })
  expect(testStrength(firm[0] ?? {}, 'constructor')).toBe('normal')
  // Normal is what holds when nothing is recorded, so setting it leaves no strength behind.
  expect(setTestStrength(firm, 'e', 'a', 'normal')).toEqual(list)
  expect(setTestStrength(list, 'e', 'b', 'strong')).toBe(list)
  // Replacing the tested solutions also discards the strength recorded for a, which is no longer
  // tested. The repeated id is kept once and the blank place not at all.
  expect(updateExperiment(firm, 'e', { tests: ['b', 'b'], where: ' ' })).toEqual([
    { ...list[0], tests: ['b'] },
  ])
  // A blank hypothesis turns down the whole patch, the new title included.
  expect(updateExperiment(list, 'e', { hypothesis: ' ', title: 'x' })).toBe(list)
})

// Where lands is a string it names the refusal, otherwise the fields that the experiment must end
// up with. An end on 2025-01-31 is refused because the start is 2025-02-01. The last row gives no
// end, so the current day is taken.
test.each<{ from: ExperimentOutcome; to: ExperimentOutcome; said?: object; lands: object | string }>([
  { from: 'planned', to: 'confirmed', lands: 'notAllowed' },
  { from: 'planned', to: 'running', lands: { from: day, outcome: 'running' } },
  { from: 'running', to: 'planned', lands: { from: '2025-02-01', outcome: 'planned' } },
  { from: 'running', to: 'refuted', said: { result: ' ' }, lands: 'result' },
  { from: 'running', to: 'refuted', said: { result: 'No', to: 'soon' }, lands: 'endDay' },
  { from: 'running', to: 'refuted', said: { result: 'No', to: '2025-01-31' }, lands: 'endBeforeStart' },
  { from: 'running', to: 'confirmed', said: { result: ' Yes ' }, lands: { result: 'Yes', to: day } },
])('an experiment from $from to $to: $lands', ({ from, to, said, lands }) => {
  // The start day is set in each row, even for a planned experiment, so the second row also shows
  // that starting replaces it with the current day.
  const concluded = concludeExperiment(
    [{ ...experiment('e', [], from), from: '2025-02-01' }],
    'e',
    to,
    day,
    said,
  )
  const isRefused = typeof lands === 'string'
  expect(concluded).toMatchObject(
    isRefused ? { ok: false, refusal: lands } : { ok: true, experiments: [lands] },
  )
})

test('a reopened experiment keeps its result and loses its end', () => {
  const held = { ...experiment('e', [], 'confirmed'), result: 'Yes', to: day }
  // The expected record is the held one without its end, so the result must survive the reopening.
  const { to: _to, ...rest } = held
  expect(concludeExperiment([held], 'e', 'running', day)).toEqual({
    ok: true,
    experiments: [{ ...rest, outcome: 'running' }],
  })
})

const cause = (id: string, explains: Cause['explains'], more: Partial<Cause> = {}): Cause => ({
  id,
  number: 1,
  title: id,
  state: 'assumed',
  body: '',
  explains,
  ...more,
})
const to = (id: string, scope?: string) => ({ id, ...(scope && { scope }), strength: 'normal' }) as const
/**
 * Replaces the history of the new observation with one sighting for each given day.
 */
const seen = (id: string, ...days: string[]): Observation => ({
  ...newObservation({ id, number: 1, title: id, date: day, t }),
  history: days.map((date) => ({ date, kind: 'seen' })),
})

test('what a built solution should have ended is found when it is seen again', () => {
  const plans = [{ id: 'p', status: 'done', to: '2025-06-01', doneOn: '2025-05-01', elements: [] }] as const
  const built = solution('s', 'adopted', { ...shape, plan: 'p' })
  // The two causes explain each other, so the walk has to cope with a circle. Of the other links,
  // one leads to the scope sales, one to a merged record, one to an observation last seen before
  // the solution was built, and one to nothing.
  const causes = [
    cause('haste', [to('rush'), to('below', 'sales')], { root: true }),
    cause('rush', [to('haste'), to('old'), to('quiet'), to('gone')]),
  ]
  const late: Observation = {
    ...seen('late', '2025-04-30', '2025-05-01', '2025-07-01'),
    tone: 'problem',
  }
  // This event makes late stand in for old. The sighting of old on 2025-08-01 is therefore not
  // reported, and late appears with its own last day, 2025-07-01.
  const absorbed = {
    ...late,
    history: [...late.history, { date: day, kind: 'absorbed', id: 'old' }],
  } as const
  const analysis = {
    observations: [absorbed, seen('old', '2025-08-01'), seen('quiet', '2025-04-01')],
    causes,
  }
  const below = [{ scope: 'sales', observation: seen('below', '2025-09-01') }]

  expect([solutionPhase(built, plans), implementedOn(built, plans)]).toEqual(['implemented', '2025-05-01'])
  // The order follows the walk: the link of haste comes before those of rush. The observation
  // quiet is missing, as 2025-04-01 lies before 2025-05-01.
  expect(seenSinceImplemented(built, analysis, below, plans)).toEqual([
    { id: 'below', scope: 'sales', date: '2025-09-01' },
    { id: 'late', date: '2025-07-01' },
  ])
  // Without its plan the solution counts as adopted but not built, so there is no day to measure
  // from.
  expect(seenSinceImplemented(built, analysis, below, [])).toEqual([])
})

test('questions are asked of solutions that are pursued', () => {
  // With no experiments and a cause that is not root, an adopted solution lacks both proof and a
  // root cause. The plan introduces an element and retires none.
  const context = {
    experiments: [],
    causes: [cause('haste', [])],
    plans: [{ id: 'p', status: 'draft', elements: [{ elementId: 'crm', role: 'introduces' }] }] as const,
  }
  const questions = (state: SolutionState, plan: string) =>
    solutionQuestions(solution('s', state, { ...shape, plan }), context)
  expect(questions('adopted', 'gone')).toEqual(['proofWithdrawn', 'worksAround', 'adoptedUnplanned'])
  // An idea needs no proof yet, so only the question about its plan remains.
  expect(questions('idea', 'p')).toEqual(['addsOnly'])
  expect(questions('dropped', 'p')).toEqual([])
})

test('work of an earlier version gets its root causes from its solutions', () => {
  const stored = { name: 'Sales', elements: [], relations: [], diagrams: [] }
  // The first cause explains only itself, which does not keep it from becoming a root. The second
  // is addressed but explained by the third, and the third is addressed only by a dropped
  // solution, so both stay plain.
  const causes = [cause('haste', [to('haste')]), cause('rush', []), cause('why', [to('rush')])]
  const solutions = [
    solution('a', 'idea', { addresses: [to('haste'), to('rush')] }),
    solution('b', 'dropped', { addresses: [to('why')] }),
  ]
  const model = rootsFromSolutions({
    ...stored,
    causes,
    solutions,
    observations: [{ ...seen('x'), shared: true }],
  })
  expect(model.causes?.map(({ root }) => root)).toEqual([true, undefined, undefined])
  expect(model.observations).toEqual([seen('x')])
  // A model without causes, observations and solutions must not gain empty lists.
  expect(rootsFromSolutions(stored)).toEqual(stored)
  // Only haste became a root, and no solution is passed in, so it is the one left over.
  expect(rootsWithoutSolution(model.causes ?? [], [])).toHaveLength(1)
})
