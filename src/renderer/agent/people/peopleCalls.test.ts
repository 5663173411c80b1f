/*
 * The people tools are called as an agent calls them, over a small register and two scopes that
 * both give a role to the same person. The tests follow what is listed, what is refused and what a
 * change does to assignments. Several repeat a call under a policy of pseudonyms, to see that
 * neither names nor addresses come through.
 */
import { expect, test } from 'vitest'

import { connectAgent, refusal, TODAY } from '#test/drivers/agentDriver.ts'

/**
 * Their places give the ids: p0 and p1 have nearly the same name, p2 redirects to p0, p3 has left,
 * and the last day of p4 is today.
 */
const people = [
  { name: 'Zoë Bergman', email: 'zoe@acme.example' },
  { name: 'Zoe Bergmann' },
  { mergedInto: 'p0' },
  { name: 'Bob Bell', state: 'left', leftOn: '2026-01-01' },
  { name: 'Eve Ekker', state: 'left', leftOn: TODAY },
] as const
const assignment = (id: string, unitId: string) => ({ id, unitId, roleId: 'lead', person: { person: 'p0' } })
const scopes = {
  care: { assignments: [assignment('there', 'care-team')] },
  sales: { assignments: [assignment('here', 'sales-team')] },
}

test('people are listed by the words an agent may read, with those that may be one', async () => {
  const { call } = await connectAgent({ people })
  // Each word of the query must occur in the folded name, so "zoe berg" finds both Zoë Bergman and
  // Zoe Bergmann. The redirect is told apart from the people and is not in the total.
  expect(await call('people.list', { query: 'zoe berg', state: 'active' })).toMatchObject({
    total: 2,
    shows: 'names',
    people: [{ id: 'p0', hasAddress: true }, { id: 'p1' }],
    redirects: [{ id: 'p2', mergedInto: 'p0' }],
    possibleDuplicates: [{ keepId: 'p0', dropId: 'p1', sign: 'nearName' }],
  })
  // Stored as left, but still active throughout the last day.
  const leaving = { people: [{ state: 'active', leftOn: TODAY }] }
  expect(await call('people.list', { query: 'eve', state: 'active' })).toMatchObject(leaving)
  const withheld = await connectAgent({ people, policy: { agentsSee: 'pseudonyms' } })
  // The search runs over the words an agent may read, so a real name finds nobody here.
  expect(await withheld.call('people.list', { query: 'zoe' })).toMatchObject({ total: 0 })
  expect(JSON.stringify(await withheld.call('people.list'))).not.toMatch(/Zoë|Zoe|Bob|@/)
})

test('somebody who may be there already is added only when told to be somebody else', async () => {
  const asked = { name: 'Zoe Bergman' }
  const { call } = await connectAgent({ people })
  const refused = await call('person.add', asked)
  expect(JSON.parse(String(refused.detail))).toMatchObject([{ id: 'p0', sign: 'sameName' }, { id: 'p1' }])
  expect(await call('person.add', { ...asked, addAnyway: true })).toMatchObject({ added: asked })
  expect(await call('person.add', { name: ' ' })).toEqual(refusal('people.nameRequired'))

  const withheld = await connectAgent({ people, policy: { agentsSee: 'pseudonyms' } })
  const { detail } = await withheld.call('person.add', asked)
  // Only the number of matches is told, since listing them would tie the name that was asked to
  // somebody's pseudonym.
  expect(JSON.parse(String(detail))).toEqual({ possibleDuplicates: 2, withheld: expect.any(String) })
})

test('who leaves gives up all roles in every scope, and has them again once back', async () => {
  const { call, model, stored } = await connectAgent({ people, scopes })
  // Reads the assignment of the open scope and that of the stored one, as leaving must reach both.
  const until = async () =>
    [model(), (await stored('care')).model].map(({ assignments }) => assignments?.[0]?.until)
  expect(await call('person.leave', { id: 'p0' })).toMatchObject({
    left: { state: 'left', leftOn: TODAY },
    endedAssignments: 2,
  })
  expect(await until()).toEqual([TODAY, TODAY])
  expect(await call('person.takeBackLeaving', { id: 'p0' })).toMatchObject({ restoredAssignments: 2 })
  expect(await until()).toEqual([undefined, undefined])
})

// In order: no day at all, a day so long past that the name would be forgotten at once, an unknown
// id, a redirect, and somebody who has left already.
test.each([
  [{ id: 'p0', on: 'May' }, refusal('people.badDay', 'May')],
  [{ id: 'p0', on: '2026-04-24' }, { refusal: 'agent.badArguments' }],
  [{ id: 'gone' }, refusal('people.unknown')],
  [{ id: 'p2' }, refusal('people.merged')],
  [{ id: 'p3' }, refusal('people.notActive')],
])('%j does not leave', async (args, answer) => {
  const { call, now } = await connectAgent({ people, policy: { keepNameDays: 10 } })
  expect(await call('person.leave', args)).toMatchObject(answer)
  // The same bad arguments now get the read-only answer, because that is asked before they are
  // looked at.
  now.isReadOnly = true
  expect(await call('person.leave', args)).toEqual(refusal('agent.readOnly'))
})
