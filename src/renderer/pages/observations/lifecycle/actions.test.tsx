import { expect, test, vi } from 'vitest'

import { translator } from '#shared/words/translate.ts'
import { analysis, cause, experiment, solution } from '#test/drivers/analysisRecords.ts'

import type { ChangeWork } from '../commitWork.ts'
import { causeActions } from './causeActions.tsx'
import { experimentMoveActions } from './experimentActions.tsx'
import { observationActions } from './observationActions.tsx'
import { preselectedCause } from './preselectedCause.ts'
import { type RecordAction, toMenu } from './recordAction.tsx'
import { rootToggle } from './rootToggle.ts'
import { gateRefusal, solutionActions } from './solutionActions.tsx'

const t = translator('en')
const ignore = () => {}
const keys = (actions: readonly RecordAction[]) => actions.map(({ key }) => key).join(' ')

const seen = {
  own: true,
  mayAdd: true,
  noted: false,
  explained: false,
  scope: 'Sales',
  t,
  onSeenAgain: ignore,
  onLink: ignore,
  onNote: ignore,
  onUnnote: ignore,
  onMerge: ignore,
  onArchive: ignore,
  onDelete: ignore,
}
const why = {
  root: false,
  verified: false,
  mayAdd: true,
  own: true,
  mayPropose: false,
  label: 'CA-0001',
  flipped: 'RC-0001',
  across: [],
  here: 'Sales',
  t,
  onLink: ignore,
  onPropose: ignore,
  onRoot: ignore,
  onVerify: ignore,
  onDelete: ignore,
}
const answer = {
  canEdit: true,
  mayAddress: true,
  mayPlan: true,
  mayDrop: true,
  t,
  onAddress: ignore,
  onPlanExperiment: ignore,
  onDrop: ignore,
  onDelete: ignore,
}

test.each([
  {
    record: 'an observation',
    actions: observationActions(seen),
    are: 'seen cause note merge archive delete',
  },
  {
    record: 'one that wants no cause',
    actions: observationActions({ ...seen, noted: true, onMove: ignore }),
    are: 'seen cause unnote merge move archive delete',
  },
  {
    record: 'one of a scope below',
    actions: observationActions({ ...seen, own: false, explained: true }),
    are: 'seen cause merge',
  },
  { record: 'a cause', actions: causeActions(why), are: 'deeper root-toggle verify delete' },
  {
    record: 'a root cause',
    actions: causeActions({ ...why, root: true, mayPropose: true }),
    are: 'solution root-toggle verify delete',
  },
  {
    record: 'a cause of a scope below',
    actions: causeActions({ ...why, own: false, across: ['org'], onMerge: ignore }),
    are: 'deeper root-toggle org merge',
  },
  { record: 'a solution', actions: solutionActions(answer), are: 'address experiment drop delete' },
  { record: 'a dropped solution', actions: solutionActions({ ...answer, canEdit: false }), are: '' },
  {
    record: 'a running experiment',
    actions: experimentMoveActions('running', t, ignore),
    are: 'planned confirmed refuted inconclusive',
  },
])('$record offers: $are', ({ actions, are }) => {
  expect(keys(actions)).toBe(are)
})

test('a menu parts the everyday steps from the others, and says what is asked or refused', () => {
  const step = { icon: undefined, tip: '', onClick: ignore }
  const actions = [
    { ...step, key: 'a', label: 'Archive', occasional: true, opensDialog: true },
    { ...step, key: 'b', label: 'Read', refused: 'Not yet' },
  ]
  const rows = toMenu(actions, [{ heading: 'Steps' }])
  expect(rows).toMatchObject([
    { label: 'Read', refused: 'Not yet' },
    { heading: 'Steps' },
    { line: true },
    { label: 'Archive…' },
  ])
  expect(toMenu(actions.slice(0, 1))).toHaveLength(1)
})

test('a solution that may not go on says all that is missing', () => {
  const context = { experiments: [], decisions: [] }
  const known = solution('s', ['c'], {
    benefit: 'large',
    cost: 'small',
    validatedWith: ['Ada'],
    noneKnown: true,
  })
  expect(gateRefusal(known, context, t)).toBeUndefined()
  expect(gateRefusal({ ...known, addresses: [], validatedWith: [] }, context, t)).toBe(
    'Still needed: Addresses a cause, Checked with others',
  )
  const trial = experiment('e', ['s'], { outcome: 'confirmed' })
  expect(gateRefusal({ ...known, state: 'testing' }, { ...context, experiments: [trial] }, t)).toBeUndefined()
})

test('what stands in the way of a root cause is named before anybody presses, and asked again on pressing', () => {
  const lists = analysis('', {
    causes: [cause('late', []), cause('deep', ['late']), cause('root', [], { root: true })],
    solutions: [solution('s', ['root'])],
  })
  const apply = vi.fn<(change: ChangeWork) => boolean>()
  const above = [{ scope: 'top', cause: cause('High', []), strength: 'weak' }] as const
  const context = { lists, apply, readOnly: false, nameOf: String, nameOfScope: (path: string) => path, t }
  const [late, deep, root] = lists.causes as [
    (typeof lists.causes)[0],
    (typeof lists.causes)[0],
    (typeof lists.causes)[0],
  ]

  expect(rootToggle(late, { ...context, above }).rootRefused).toContain('deep, CA-0001 High (top)')
  expect(rootToggle(root, context).rootRefused).toContain('s')
  expect(rootToggle(late, { ...context, readOnly: true })).toEqual({})

  const free = rootToggle(deep, context)
  expect(free.rootRefused).toBeUndefined()
  void free.onRoot!()
  const change = apply.mock.calls[0]![0]
  expect(change(lists)).toMatchObject({ causes: [{}, { id: 'deep', root: true }, {}] })
  expect(change({ ...lists, causes: [...lists.causes, cause('new', ['deep'])] })).toEqual({
    refused: 'command.rootExplained',
  })
  expect(change({ ...lists, causes: [] })).toBeUndefined()
})

test('a new solution begins with the root cause that the person was at', () => {
  const causes = [cause('plain'), cause('root', [], { root: true })]
  expect(preselectedCause(causes, { kind: 'cause', record: causes[1]! })).toBe('root')
  expect(preselectedCause(causes, { kind: 'solution', record: solution('s', ['gone', 'root']) })).toBe('root')
  expect(preselectedCause(causes, { kind: 'cause', record: causes[0]! })).toBeUndefined()
})
