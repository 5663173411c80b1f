/*
 * Moves people between two scopes with landInScopes and looks at both sides of the result. Sales
 * lives in a memory store and is read back through heldIn, while "it" is open in a session and is
 * read through openly. The fixture builds both afresh for a test, which may replace parts of what
 * landInScopes is given. Failures are brought in at the store's apply, at writable or at the
 * session.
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
import { landInScopes, type LandsInScopes } from './landInScopes.ts'
import { readScope } from './readScopes.ts'
import { watchRepositories } from './watchRepositories.ts'

const adds = (assignment: Assignment): Command => ({ type: 'assignment.add', assignment })
const ends = (id: string, until: string): Command => ({ type: 'assignment.update', id, patch: { until } })
const ada = holds('ada', 'seller', 'desk')
const bob = holds('bob', 'seller', 'desk', { until: '2026-01-31' })

/** Ada sells, Bob has stopped selling; "it" is open. */
async function organisation(more: Partial<LandsInScopes> = {}) {
  const { scopes } = repositoriesIn(new MemoryStore(), 'memory', 'me')
  for (const path of ['sales', 'it']) await ensureScope(scopes, path, { name: path })
  // Ada goes in first, so heldIn('sales')[0] is hers and slice(1) starts at Bob's.
  await changeScope(scopes, 'sales', () => [adds(ada), adds(bob)])
  const session = openSession((await readScope(scopes, 'it'))!.model)
  const lands: LandsInScopes = {
    scope: 'it',
    scopes,
    session,
    // Saving does nothing here, so what lands through the session shows in openly and not in
    // heldIn.
    save: async () => {},
    writable: () => true,
    ...more,
  }
  const heldIn = async (path: string) =>
    ((await readScope(scopes, path))?.model.assignments ?? []).map(({ id, until }) => [id, until])
  return { lands, session, heldIn, openly: () => assignmentList(session.indexed()).map(({ id }) => id) }
}

test('somebody moves from a role in one scope to a role in another', async () => {
  const { lands, session, heldIn, openly } = await organisation()
  const moves = new Map([
    ['sales', [ends(ada.id, '2026-06-30')]],
    ['it', [adds(holds('ada', 'techie', 'lab', { from: '2026-07-01' }))]],
  ])
  expect(await landInScopes(lands, moves)).toEqual({
    ok: true,
    changed: ['sales', 'it'],
    ended: 1,
    begun: 1,
  })
  expect([(await heldIn('sales'))[0], openly()]).toEqual([[ada.id, '2026-06-30'], ['ada techie lab']])
  expect(session.dispatched[0]).toHaveProperty('barrier')
  // The end and the new role both stand by now, so no command is left and the same request answers
  // 'unchanged'.
  expect(await landInScopes(lands, moves)).toEqual({ ok: false, reason: 'unchanged' })
})

test('whoever was moved by somebody else meanwhile is passed over', async () => {
  const { lands, heldIn } = await organisation()
  // Bob's end of 2026-01-31 comes before the day asked for, so that update is dropped, and his new
  // role with it. The relation does not exist and is dropped too. Eve's role is what remains: none
  // ended, one begun.
  const moves = new Map([
    [
      'sales',
      () => [
        ends(bob.id, '2026-06-30'),
        adds(holds('bob', 'head', 'desk')),
        { type: 'relation.delete', id: 'gone' },
        adds(holds('eve', 'seller', 'desk')),
      ],
    ],
  ])
  expect(await landInScopes(lands, moves)).toMatchObject({ changed: ['sales'], ended: 0, begun: 1 })
  expect((await heldIn('sales')).slice(1)).toEqual([
    [bob.id, '2026-01-31'],
    ['eve seller desk', undefined],
  ])
})

test.each([
  {
    why: 'a scope is closed',
    // Found by the first check, before a step is tried, because no manages is given.
    writable: (path: string) => path !== 'sales',
    answer: { reason: 'shell.scopeReadOnly', scope: 'sales' },
  },
  {
    why: 'the open scope would refuse',
    extra: ends('ada techie lab', '2025-01-01'),
    answer: { reason: 'command.datesOutOfOrder' },
  },
])('when $why, nothing is written', async ({ writable = () => true, extra, answer }) => {
  const { lands, heldIn, session } = await organisation({ writable })
  // The role starts on 2026-01-01, so the second case, which ends it on 2025-01-01, has an end
  // before its start. That is refused while the step is tried on the session's model, before sales
  // is written.
  session.dispatch(adds(holds('ada', 'techie', 'lab', { from: '2026-01-01' })))
  const moves = new Map([
    ['sales', [ends(ada.id, '2026-06-30')]],
    ...(extra ? [['it', [extra]] as const] : []),
  ])
  expect(await landInScopes(lands, moves)).toEqual({ ok: false, ...answer })
  expect((await heldIn('sales'))[0]).toEqual([ada.id, undefined])
})

test.each([
  { kept: 'and the half of a move is not', moves: ['sales', 'it'], waiting: 0 },
  { kept: 'and a move in other scopes is', moves: ['sales'], waiting: 1 },
])('what its store refused can be tried again whole, $kept kept', async ({ moves, waiting }) => {
  const { lands, heldIn, openly } = await organisation()
  const ignore = () => {}
  const refusals = writeRefusals(ignore, ignore)
  // Set up after the fixture has written through the same store, so the one refusal meets the move
  // itself.
  vi.spyOn(lands.scopes, 'apply').mockResolvedValueOnce({ refused: 'shell.storageFull' })
  const kept = repositoriesIn(new MemoryStore(), 'memory', 'me')
  const { scopes } = watchRepositories({ ...kept, scopes: lands.scopes }, refusals)
  const steps = new Map([
    ['sales', [ends(ada.id, '2026-06-30')]],
    ['it', [adds(holds('ada', 'techie', 'lab'))]],
  ])
  const asked = new Map(moves.map((path) => [path, steps.get(path)!]))
  expect(await landInScopes({ ...lands, scopes }, asked)).toMatchObject({ ok: false })
  // With "it" in the request, sales is written through the store that writeOthers hands over, and
  // nothing is kept: a kept half would later end Ada's role without giving her the new one. Sales
  // alone is a whole request, so one refusal waits.
  expect([refusals.list().length, (await heldIn('sales'))[0], openly()]).toEqual([
    waiting,
    [ada.id, undefined],
    [],
  ])
})

test.each([
  { what: 'the first half of a move', hasLanded: true },
  { what: 'the first half of a move, and the person has made the other', hasLanded: true, isMade: true },
  { what: 'nothing of a move, and others have changed a scope since', hasLanded: false },
])('where a server goes after $what, another try lands what is missing', async ({ hasLanded, isMade }) => {
  const forget = vi.fn()
  const { lands, heldIn } = await organisation({ published: true, holdAcross: async () => forget })
  const { id } = (await readScope(lands.scopes, 'it'))!
  const refusals = writeRefusals(vi.fn(), vi.fn())
  // Bound before the spy takes its place, so the replacement can still do the real write.
  const write = lands.scopes.apply.bind(lands.scopes)
  // A failed fetch does not tell whether the write arrived, so the error is the same in either
  // case.
  vi.spyOn(lands.scopes, 'apply').mockImplementationOnce(async (...work) => {
    if (hasLanded) await write(...work)
    throw new TypeError('Failed to fetch')
  })
  const kept = repositoriesIn(new MemoryStore(), 'memory', 'me')
  const { scopes } = watchRepositories({ ...kept, scopes: lands.scopes }, refusals)
  const moves = new Map([
    ['sales', [ends(ada.id, '2026-06-30'), adds(holds('ada', 'head', 'desk'))]],
    ['it', [adds(holds('ada', 'techie', 'lab'))]],
  ])
  const landing = landInScopes({ ...lands, scopes, id: () => id }, moves)
  // The error is no ShellError, so landInScopes throws it on instead of answering with a reason.
  await expect(landing).rejects.toThrow('Failed to fetch')
  await changeScope(lands.scopes, 'sales', () => [adds(holds('eve', 'seller', 'desk'))])
  if (isMade) await changeScope(lands.scopes, 'it', () => moves.get('it'))

  expect(await refusals.retry()).toBe(true)
  expect((await heldIn('sales')).map(([, until]) => until)).toContain('2026-06-30')
  // Ada's ended role, Bob's, Ada's head role and Eve's make four: the half that had landed is not
  // added twice, and Eve's later change is not lost.
  expect(await heldIn('sales')).toHaveLength(4)
  expect(await heldIn('it')).toEqual([['ada techie lab', undefined]])
  expect(forget).toHaveBeenCalledOnce()
})

test('nobody loses a role elsewhere when the open scope refuses their new one', async () => {
  const { lands, heldIn, session } = await organisation()
  // Ada's end in sales must not outlast this refusal, or she would lose the old role without
  // getting the new one.
  session.closed = true
  const moves = new Map([
    ['sales', [ends(ada.id, '2026-06-30')]],
    ['it', [adds(holds('ada', 'techie', 'lab'))]],
  ])
  expect(await landInScopes(lands, moves)).toEqual({ ok: false, reason: 'shell.scopeMoved' })
  expect((await heldIn('sales'))[0]).toEqual([ada.id, undefined])
})
