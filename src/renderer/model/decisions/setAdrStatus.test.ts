/*
 * Moves decisions of one shared list to other statuses and compares the whole list that comes
 * back. Cases that expect a move describe the fields that land, and refused moves must give back
 * the list as it was. The last test turns to two warnings that are computed from a decision as it
 * stands. The moves build new lists and leave the fixtures alone, so no case depends on another.
 */
import { expect, test } from 'vitest'

import type { Decision, DecisionStatus, Signer } from '../kinds/decision.ts'
import { selfAccepted, supersededByUnaccepted } from './adrGate.ts'
import { type MoveSaid, setAdrStatus } from './setAdrStatus.ts'

/**
 * Acceptance needs a written text: the same decision with an empty body is refused further down.
 */
const BODY = `## Context and problem statement
It breaks.
## Considered options
* Keep
* Replace
## Decision outcome
Replace
### Consequences
* Work
`
const ada: Signer = { name: { person: 'ada' }, verdict: 'approved', signedAt: '2026-01-01' }
const no: Signer = { name: 'Bo', verdict: 'rejected', signedAt: '2026-01-01' }
const decision = (id: string, status: DecisionStatus, more: Partial<Decision> = {}): Decision => ({
  id,
  number: 1,
  title: id,
  status,
  date: '2026-01-01',
  body: BODY,
  signers: [ada],
  ...more,
})
/**
 * The order matters to the first test: 'new' and the two it replaces fill the first three places,
 * and the rest must stay untouched.
 */
const list = [
  decision('new', 'reviewing', { supersedes: ['old', 'older'] }),
  decision('old', 'accepted'),
  decision('older', 'accepted'),
  decision('idea', 'proposed', { signers: [] }),
  decision('ended', 'rejected'),
  decision('split', 'reviewing', { signers: [ada, no] }),
]
const DAY = '2026-03-01'

test('an accepted decision takes the place of those it replaces, in one step', () => {
  const after = setAdrStatus(list, 'new', 'accepted', DAY)
  expect(after.slice(0, 3)).toEqual([
    { ...list[0], status: 'accepted', date: DAY },
    ...list.slice(1, 3).map((old) => ({ ...old, status: 'superseded', date: DAY, supersededBy: 'new' })),
  ])
  expect(after.slice(3)).toEqual(list.slice(3))
})

// `lands` holds what changes besides status and date; a row without it is a refused move. The
// reason ' No money ' lands trimmed, while a blank one counts as none and stops the rejection.
// 'split' carries a rejecting signature and passes without a reason, where 'new' does not.
test.each<{ id: string; to: DecisionStatus; said?: MoveSaid; lands?: Partial<Decision> }>([
  { id: 'idea', to: 'rejected', said: { reason: ' No money ' }, lands: { reason: 'No money' } },
  { id: 'idea', to: 'rejected', said: { reason: '  ' } },
  { id: 'idea', to: 'accepted' },
  { id: 'new', to: 'rejected' },
  { id: 'split', to: 'rejected', lands: {} },
  { id: 'new', to: 'proposed', lands: {} },
  { id: 'old', to: 'superseded', said: { supersededBy: 'older' }, lands: { supersededBy: 'older' } },
  { id: 'old', to: 'superseded', said: { supersededBy: 'old' } },
  { id: 'old', to: 'superseded', said: { supersededBy: 'new' } },
  { id: 'old', to: 'superseded' },
  { id: 'old', to: 'reviewing' },
  { id: 'ended', to: 'proposed' },
  { id: 'gone', to: 'reviewing' },
])('$id to $to, saying $said', ({ id, to, said, lands }) => {
  const after = setAdrStatus(list, id, to, DAY, said)
  const moved = list.map((held) => (held.id === id ? { ...held, status: to, date: DAY, ...lands } : held))
  expect(after).toEqual(lands ? moved : list)
})

test.each<{ what: string; more: Partial<Decision>; others?: Decision[] }>([
  { what: 'somebody rejects it', more: { signers: [ada, no] } },
  { what: 'nobody signed but a line without a name', more: { signers: [{ ...ada, name: ' ' }] } },
  {
    what: 'what it replaces was replaced meanwhile',
    more: { supersedes: ['x'] },
    others: [decision('x', 'superseded')],
  },
  { what: 'its text is not written', more: { body: '' } },
])('a decision is not accepted while $what', ({ more, others = [] }) => {
  const held = [decision('new', 'reviewing', more), ...others]
  // `toBe` asks for the very same array, since that identity is how a refusal shows.
  expect(setAdrStatus(held, 'new', 'accepted', DAY)).toBe(held)
})

test('readers are warned of what only its proposer approved, and of what nothing valid replaced', () => {
  const signed = (...signers: Signer[]) => ({ proposedBy: { person: 'ada' }, signers })
  const eve = { ...ada, name: { person: 'eve' } }
  // A rejection by somebody else does not lift the warning, a second person's approval does, and
  // without an approval there is nothing to warn of.
  expect([signed(ada, no), signed(ada, eve), signed(no)].map((each) => selfAccepted(each))).toEqual([
    true,
    false,
    false,
  ])
  // The second argument resolves whoever signed to 'ada', so the approval under 'eve' counts as
  // the proposer's own.
  expect(selfAccepted(signed(eve), () => 'ada')).toBe(true)

  const replacedBy = (supersededBy: string) => decision('x', 'superseded', { supersededBy })
  const known = [decision('later', 'superseded'), ...list]
  // A successor that is missing or merely proposed raises the warning; one that was itself
  // superseded later does not.
  expect(['gone', 'idea', 'later', 'old'].map((id) => supersededByUnaccepted(replacedBy(id), known))).toEqual(
    [true, true, false, false],
  )
})
