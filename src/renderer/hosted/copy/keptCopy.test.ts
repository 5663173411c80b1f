/*
 * Checks when a kept copy may answer by itself and when the server has to be asked. The first two
 * tests join a copy to a hosted test server over a real channel, so changes made through the
 * repositories come back as steps and scope frames, and polling waits for them. The others call
 * the copy directly with made-up frames and revisions. In all of them a read is kept under a mark,
 * and it is given out only while its stamp is that of the current connection.
 */
import { expect, onTestFinished, test } from 'vitest'

import type { Environment } from '#environment/environment.ts'
import { changeScope, ensureScope } from '#renderer/model/repositories/changeScopes.ts'
import type { ScopeNode, ScopeState } from '#renderer/model/repositories/repositories.ts'
import { salesServer, signedInPage } from '#test/drivers/hostedServer.ts'
import { addDuty } from '#test/drivers/storeContract.ts'

import { httpCommandChannel } from '../channel/httpCommandChannel.ts'
import { webSocketDoor } from '../channel/webSocketDoor.ts'
import { keptCopy } from './keptCopy.ts'
import type { IndexRead } from './keptIndex.ts'
import { pageCopyFor } from './pageCopies.ts'

/** A copy that hears all that the server tells a page. */
async function followingCopy(environment: Environment) {
  const { origin } = environment
  const page = signedInPage(environment, 'Ada')
  const { scopes, index } = environment.repositoriesFor('Ada')
  const kept = keptCopy()
  let newest: Readonly<Record<string, number>> = {}
  let isUp = false
  const channel = httpCommandChannel({
    origin,
    client: 'Test',
    doors: [webSocketDoor({ origin, WebSocket: page.WebSocket })],
    onWelcome: (welcome) => (newest = welcome.scopes),
    onStep: kept.stepped,
    onScope: kept.scope,
    // The copy needs the greeting's steps together with the connection, so `newest` has to be set
    // by then; with older numbers a scope that still stands would not be vouched for.
    onConnection(now) {
      isUp = now
      kept.connected(now, newest)
    },
  })
  onTestFinished(channel.close)
  // The callbacks are empty because the copy hears through `onStep` and `onScope` above.
  channel.subscribe({ scope: 'sales', after: 1, on() {}, onGap() {} })
  await expect.poll(() => isUp).toBe(true)
  const sales = async () => (await scopes.state((await scopes.tree()).root.children[0]!.id))!
  return { kept, scopes, index, sales, isUp: () => isUp }
}

/** The order of its scopes says nothing. */
const byScope = (index: IndexRead | undefined) =>
  index && { ...index, scopes: new Map(index.scopes.map((scope) => [scope.id, scope])) }

const dutiesOf = (state: ScopeState | undefined) => state?.model.responsibilities?.map(({ id }) => id)

test('what was read once follows every change, and is asked for again only after a break', async () => {
  const { environment } = await salesServer()
  const { kept, scopes, index, sales, isUp } = await followingCopy(environment)
  const first = await sales()
  kept.keepState(first, kept.mark())
  kept.keepIndex(await index.read(), kept.mark())
  const { revision } = kept.indexNow()!

  await changeScope(scopes, 'sales', () => [addDuty('buy')])
  // The step has number 2 and the copy stood at 1, so it is applied here without another read.
  await expect.poll(() => dutiesOf(kept.state(first.id))).toEqual(['sell', 'buy'])
  await expect.poll(() => byScope(kept.indexNow())).toEqual(byScope(await index.read()))
  expect(kept.since(revision)).toEqual(await index.since(revision))
  // What was worked out here is not what the server has sent.
  expect(kept.holding()).toBe('')

  // This read replaces the derived state with one that the server sent. Only such a state can be
  // named in `holding` and vouched for by the next greeting.
  const second = await sales()
  kept.keepState(second, kept.mark())
  environment.cutConnections()
  await expect.poll(isUp).toBe(false)
  expect([kept.state(first.id), kept.indexNow()]).toEqual([undefined, undefined])
  await expect.poll(isUp).toBe(true)
  // The greeting names step 2, just what is held, so the very same object counts again. The index
  // is in no greeting and stays unvouched until it is read.
  expect(kept.state(first.id)).toBe(second)
  expect([kept.indexNow(), kept.holding()]).toEqual([undefined, `${first.id}.2`])
})

test('an answer that is older than what was heard meanwhile is not relied on', async () => {
  const { environment } = await salesServer()
  const { kept, scopes, index, sales } = await followingCopy(environment)
  // The order matters: the mark is taken before the tree and the index are read, and all four come
  // before the changes below.
  const [before, early, tree, read] = [await sales(), kept.mark(), await scopes.tree(), await index.read()]
  await ensureScope(scopes, 'sales/north', { name: 'North' })
  await changeScope(scopes, 'sales', () => [addDuty('buy')])
  await expect.poll(() => kept.heardOf(before.id)).toBe(2)

  // The state is at step 1 while step 2 has been heard, so it is dropped. The tree is kept with
  // its tag, but unvouched, since it has moved after the mark was taken.
  kept.keepState(before, early)
  kept.keepTree(tree, 'a', early)
  expect([kept.state(before.id), kept.treeNow(), kept.treeTag()]).toEqual([undefined, undefined, 'a'])
  kept.vouchTree(kept.mark())
  expect(kept.treeNow()).toBe(tree)
  // The changes since then were heard, and come on top.
  kept.keepIndex(read, early)
  expect(byScope(kept.indexNow())).toEqual(byScope(await index.read()))
})

/**
 * The revision has to be a plain decimal number, or `keepState` ignores the state.
 */
const scopeAt = (id: string, address: string, revision: string) =>
  ({
    id,
    address,
    revision,
    model: { name: id, elements: [], relations: [], diagrams: [] },
    images: [],
  }) as const

test('a scope that moved or missed a step is let go, and so are those below it', () => {
  const kept = keptCopy()
  kept.connected(true)
  for (const [id, address] of [
    ['1', 'a'],
    ['2', 'a/b'],
    ['3', 'ab'],
    ['4', 'c'],
  ] as const)
    kept.keepState(scopeAt(id, address, '7'), kept.mark())
  // Address `a` takes `a/b` with it, but `ab` stays: what lies below is matched by `a/`, not by
  // the bare letters.
  kept.movedFrom('1')
  expect(kept.holding()).toBe('3.7,4.7')
  // Scope 3 was held at `ab`, so another address lets it go even though its step is still 7.
  kept.scope({ type: 'scope', scopes: [{ id: '3', seq: 7, address: 'x' }] })
  const step = { scope: 'c', seq: 9, stepId: 's', by: '', at: 0, command: addDuty('buy') }
  // Step 9 does not follow on 7, so it is not applied. The state is still held as sent and named
  // as `4.7`, but is not given out, as 7 is less than the 9 heard of.
  kept.stepped(step)
  expect([kept.holding(), kept.state('4'), kept.heardOf('4')]).toEqual(['4.7', undefined, 9])
  kept.wipe()
  expect([kept.holding(), kept.heardOf('4')]).toEqual(['', 0])
})

test('the tree says when a scope was last changed, though it did not move itself', () => {
  const kept = keptCopy()
  kept.connected(true)
  const node = (id: string, children: readonly ScopeNode[] = []) => ({
    id,
    address: id,
    name: id,
    diagrams: 0,
    children,
  })
  kept.keepTree({ revision: '1', root: node('', [node('a'), node('b')]) }, undefined, kept.mark())
  // The frame has no `tree`, so the tree stays vouched for and only the changed node gets a new
  // time.
  kept.scope({ type: 'scope', scopes: [{ id: 'a', seq: 2, address: 'a' }] })
  const changed = kept.treeNow()?.root.children.filter(({ updatedAt }) => updatedAt !== undefined)
  expect(changed?.map(({ id }) => id)).toEqual(['a'])
})

test('all openings of a server share what was read, and the newest alone speaks for the connection', () => {
  const first = pageCopyFor('https://a.example')
  const second = pageCopyFor('https://a.example')
  expect(second.kept).toBe(first.kept)
  // The second opening has taken over, so this call does nothing, and the state below is kept
  // without a connection to vouch for it.
  first.connected(true)
  second.kept.keepState(scopeAt('1', 'a', '7'), second.kept.mark())
  expect([first.newest(), second.kept.state('1')]).toEqual([false, undefined])
  // The greeting names step 7 for scope 1, which is what is held, so the earlier answer becomes
  // good without a new read.
  second.connected(true, { 1: 7 })
  expect(second.kept.state('1')).toBeDefined()
})
