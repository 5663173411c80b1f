/*
 * Lets people leave, be forgotten, be merged and come back, and checks the register together with
 * the roles in two scopes. Sales is kept in a memory store, and Ada's role in "it" exists in the
 * open session alone. endsRoles and givesRolesBack reach both places through where and are handed
 * over as consequences. Refusals are set up through blocked, dispatch and the store's apply.
 */
import { expect, test, vi } from 'vitest'

import { repositoriesIn } from '#renderer/storage/kept/keptRepositories.ts'
import { MemoryStore } from '#renderer/storage/transactions/memoryStore.ts'

import { openSession } from '../../../../test/drivers/openSession.ts'
import { holds } from '../../../../test/drivers/organisationOf.ts'
import type { Command } from '../commands/command.ts'
import type { Assignment } from '../kinds/assignment.ts'
import { assignmentList } from '../kinds/workingModel.ts'
import { writeRefusals } from '../refusedWrites/refusedWrites.ts'
import { changeScope, ensureScope } from './changeScopes.ts'
import { forgetPerson, leavePerson, mergePerson, takeBackLeaving } from './leavePerson.ts'
import { readScope } from './readScopes.ts'
import { landed } from './scopeWork.ts'
import { endsRoles, givesRolesBack, type OpenScope } from './stepsForEachScope.ts'
import { watchRepositories } from './watchRepositories.ts'

/**
 * Ada's seller role runs past this day and is cut short to it. Her head role starts on 2026-07-01,
 * one day later, and is removed, since no day of it would remain.
 */
const LAST_DAY = '2026-06-30'

/** Ada holds a role in two scopes, one of them open; Bob is in the register too. */
async function organisation(blocked?: 'agent.conflict') {
  const repositories = repositoriesIn(new MemoryStore(), 'memory', 'me')
  const { scopes, people } = repositories
  const ada = landed(await people.add({ name: 'Ada' })).person.id
  const bob = landed(await people.add({ name: 'Bob' })).person.id
  const adds = (assignment: Assignment): Command => ({ type: 'assignment.add', assignment })
  for (const path of ['sales', 'it']) await ensureScope(scopes, path, { name: path })
  await changeScope(scopes, 'sales', () => [
    adds(holds(ada, 'seller', 'desk', { until: '2027-01-01' })),
    adds(holds(ada, 'head', 'desk', { from: '2026-07-01' })),
    adds(holds(bob, 'seller', 'desk')),
  ])
  // The techie role is put into the session without being stored, so openly shows it and
  // heldIn('it') does not.
  const session = openSession({
    ...(await readScope(scopes, 'it'))!.model,
    assignments: [holds(ada, 'techie', 'lab')],
  })
  const openScope: OpenScope = {
    scope: 'it',
    indexed: session.indexed,
    dispatch: (command) => session.dispatch(command),
    blocked: () => blocked,
  }
  const where = { repositories, openScope }
  const heldIn = async (path: string) => (await readScope(scopes, path))?.model.assignments ?? []
  const openly = () => assignmentList(session.indexed())
  return { people, ada, bob, where, dispatched: session.dispatched, heldIn, openly, scopes }
}

test('somebody who leaves holds nothing after their last day in any scope, and gets it all back', async () => {
  const { people, ada, where, dispatched, heldIn, openly } = await organisation()
  const before = await heldIn('sales')
  // Three roles end: seller is shortened, head is removed, and techie ends in the session.
  expect(await leavePerson(people, [endsRoles(where)], ada, LAST_DAY)).toMatchObject({
    person: { state: 'left' },
    ended: 3,
  })
  expect((await heldIn('sales')).map(({ until }) => until)).toEqual([LAST_DAY, undefined])
  expect(openly()[0]?.until).toBe(LAST_DAY)
  expect(dispatched[0]).toHaveProperty('barrier')

  // Two come back: seller gets its end of 2027-01-01 again, and techie loses its end. The removed
  // head role is not restored, which leaves the first and third of the earlier assignments.
  expect(await takeBackLeaving(people, [givesRolesBack(where)], ada)).toMatchObject({ restored: 2 })
  expect(await heldIn('sales')).toEqual([before[0], before[2]])
  // The key itself has to go: an until that is present but undefined would fail here.
  expect(openly()[0]).not.toHaveProperty('until')
})

test('somebody who is forgotten leaves first, also by the ids that were merged into theirs', async () => {
  const { people, ada, bob, where, heldIn } = await organisation()
  // Bob's role in sales stays under his old id, so the four that end are Ada's three and his one.
  landed(await people.merge(bob, ada))
  expect(await forgetPerson(people, [endsRoles(where)], ada, LAST_DAY)).toMatchObject({
    person: { state: 'forgotten', forgottenOn: LAST_DAY },
    ended: 4,
  })
  expect((await heldIn('sales')).map(({ until }) => until)).toEqual([LAST_DAY, LAST_DAY])
  expect(await takeBackLeaving(people, [givesRolesBack(where)], ada)).toEqual({ refused: 'people.forgotten' })
})

test('merged into somebody who has left, a person leaves on that day', async () => {
  const { people, ada, bob, where, heldIn } = await organisation()
  await leavePerson(people, [endsRoles(where)], ada, LAST_DAY)
  // Ada's roles ended when she left, so the one counted here is Bob's, which takes her last day.
  const merged = await mergePerson(people, [endsRoles(where)], bob, ada, 'left')
  expect(merged).toMatchObject({ person: { id: ada }, ended: 1 })
  expect((await heldIn('sales')).map(({ until }) => until)).toEqual([LAST_DAY, LAST_DAY])
})

test('what is refused, or cannot be written in the open scope, changes nothing anywhere', async () => {
  const { people, ada, bob, where, heldIn, scopes } = await organisation('agent.conflict')
  // Watched from here on, so that the fixture's own writes do not count.
  const apply = vi.spyOn(scopes, 'apply')
  expect(await leavePerson(people, [endsRoles(where)], ada, 'soon')).toEqual({ refused: 'people.badDay' })
  // The blocked open scope is found before sales is written, though Ada holds roles in both.
  await expect(leavePerson(people, [endsRoles(where)], ada, LAST_DAY)).rejects.toMatchObject({
    key: 'shell.scopeMoved',
  })
  expect(apply).not.toHaveBeenCalled()
  expect(await people.read(ada)).toMatchObject({ state: 'active' })
  // Bob holds nothing in the open scope, so its being blocked does not stop him.
  expect(await leavePerson(people, [endsRoles(where)], bob, LAST_DAY)).toMatchObject({ ended: 1 })
  expect(await heldIn('sales')).toHaveLength(3)
})

test('somebody whose roles in the open scope could not end has not left, and can be asked for again', async () => {
  const { people, ada, where, heldIn, openly } = await organisation()
  const refusing = { ...where, openScope: { ...where.openScope, dispatch: () => undefined } }
  await expect(leavePerson(people, [endsRoles(refusing)], ada, LAST_DAY)).rejects.toMatchObject({
    key: 'shell.scopeReadOnly',
  })
  expect(await people.read(ada)).toMatchObject({ state: 'active' })

  // The first try had already ended the roles in sales when the session refused, so one is left to
  // end: techie.
  expect(await leavePerson(people, [endsRoles(where)], ada, LAST_DAY)).toMatchObject({ ended: 1 })
  expect((await heldIn('sales')).map(({ until }) => until)).toEqual([LAST_DAY, undefined])
  expect(openly()[0]?.until).toBe(LAST_DAY)
})

test('the roles of somebody who could not leave end with their leaving, and not by themselves', async () => {
  const { people, ada, where, scopes } = await organisation()
  vi.spyOn(scopes, 'apply').mockResolvedValueOnce({ refused: 'shell.storageFull' })
  const refused = writeRefusals(vi.fn(), vi.fn())
  const watched = { ...where, repositories: watchRepositories(where.repositories, refused) }
  await expect(leavePerson(people, [endsRoles(watched)], ada, LAST_DAY)).rejects.toThrow('shell.storageFull')
  // A kept refusal could later end Ada's roles while the register still has her as active.
  expect(refused.list()).toEqual([])
})
