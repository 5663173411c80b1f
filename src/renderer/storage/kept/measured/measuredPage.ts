import type { Element } from '#renderer/model/kinds/element.ts'
import type { Refused } from '#renderer/model/repositories/repositories.ts'
import { isRefused, stepOf } from '#renderer/model/repositories/scopeWork.ts'

import { CHECKPOINT_EVERY } from '../../history/entryState.ts'
import { IndexedDbStore } from '../../transactions/indexedDbStore.ts'
import { repositoriesIn } from '../keptRepositories.ts'
import { askAgain, notedStore } from './notedStore.ts'

const SCOPES = 1_000
const BACK = 500
/** So the entry that far back is the last before a checkpoint, and none takes longer to rebuild. */
const ENTRIES = BACK + CHECKPOINT_EVERY
const ELEMENTS = 50

const DATABASE = 'measured'
const noted = notedStore(new IndexedDbStore({ factory: indexedDB, keyRange: IDBKeyRange }, DATABASE))
const { scopes, index, history } = repositoriesIn(noted.store, 'measured', 'me')

const elementAt = (at: number): Element => ({
  id: `application-${at}`,
  kind: 'application',
  name: `Application ${at}`,
  lifecycle: 'live',
  description: 'Keeps what was sold, to whom and when.',
})

function landed<Answer extends object>(answer: Answer): Answer {
  if (isRefused(answer)) throw new Error(`a measured write must land: ${answer.refused}`)
  return answer
}

async function scopeAt(at: number): Promise<string> {
  const made = landed(await scopes.create(`scope-${at}`, { name: `Scope ${at}` }))
  return (made as Exclude<typeof made, Refused>).id
}

let names = 0
async function edit(scope: string): Promise<void> {
  const patch = { name: `Name ${++names}` }
  landed(
    await scopes.apply([{ scope, steps: [stepOf({ type: 'element.update', id: 'application-7', patch })] }]),
  )
}

async function prepared() {
  const first = await scopeAt(0)
  const elements = Array.from({ length: ELEMENTS }, (_, at) => elementAt(at))
  landed(
    await scopes.apply([
      { scope: first, steps: elements.map((element) => stepOf({ type: 'element.create', element })) },
    ]),
  )
  for (let entry = 0; entry < ENTRIES; entry += 1) {
    await edit(first)
    await history.record({ scopes: [first] })
  }
  const { entries } = await history.entries({ scopes: [first], limit: BACK + 1 })
  const past = entries.at(-1)!.id
  for (let at = 1; at < SCOPES; at += 1) await scopeAt(at)

  const { revision } = await index.read()
  await edit(first)
  return {
    works: {
      edit: () => edit(first),
      since: () => index.since(revision),
      past: () => history.stateAt(first, past),
    },
    database: await openedDatabase(),
  }
}

function openedDatabase(): Promise<IDBDatabase> {
  return new Promise((resolve, reject) => {
    const opening = indexedDB.open(DATABASE)
    opening.onsuccess = () => resolve(opening.result)
    opening.onerror = () => reject(opening.error ?? new Error('the measured database would not open'))
  })
}

const ready = prepared()

/**
 * What one kind of work takes, or the same reads and writes without our code; in milliseconds. Either follows
 * the same work, since the first to ask a database that has been at rest waits longer.
 */
async function timed(what: keyof Awaited<typeof ready>['works'], side: 'ours' | 'plain'): Promise<number> {
  const { works, database } = await ready
  noted.taken()
  await works[what]()
  const requests = noted.taken()
  const started = performance.now()
  await (side === 'ours' ? works[what]() : askAgain(database, requests))
  return performance.now() - started
}

Object.assign(globalThis, { timed })
