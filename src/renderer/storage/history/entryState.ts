import { same } from '#renderer/model/lists/sameData.ts'
import type { ScopeState } from '#renderer/model/repositories/repositories.ts'

import type { KeptTransaction } from '../kept/keptShelves.ts'
import { keyOf, numberIn } from '../transactions/shelfKeys.ts'
import { type ListChange, applyList, listChange } from './listChange.ts'

/**
 * A scope's state as an entry keeps it: whole, or as what changed since the entry before. A record without
 * a form is a whole state as older versions kept it.
 */
export type EntryState = Checkpoint | ChangeChain | (ScopeState & { readonly form?: undefined })

interface Checkpoint {
  readonly form: 'checkpoint'
  /** `at` points to the entry whose checkpoint holds the same value. */
  readonly parts: Readonly<Record<string, { readonly value: unknown } | { readonly at: number }>>
  /** The stored content of a scope that did not read, as it was found. */
  readonly unread?: unknown
}

interface ChangeChain {
  readonly form: 'changes'
  /** The entry whose checkpoint the chain starts from. */
  readonly base: number
  readonly depth: number
  readonly changes: Changes
}

type Changes = Readonly<Record<string, PartChange>>
type PartChange = { readonly value: unknown } | { readonly gone: true } | { readonly list: ListChange }

/** A state in parts, of which an entry stores only those that changed. */
export type Parts = ReadonlyMap<string, unknown>

interface Rebuilt {
  readonly parts: Parts
  /** The entry whose checkpoint stores a part's value; none for a part that a change wrote. */
  readonly holders: ReadonlyMap<string, number>
  readonly base: number
  readonly depth: number
}

/** Every so many entries a state is kept whole, so that none takes longer to rebuild. */
export const CHECKPOINT_EVERY = 20

const OF_MODEL = 'model/'

function partsOf({ model, ...fields }: ScopeState): Parts {
  const lists = Object.entries(model).map(([field, value]) => [`${OF_MODEL}${field}`, value] as const)
  return new Map<string, unknown>([...Object.entries(fields), ...lists])
}

export function joined(parts: Parts): ScopeState {
  const [model, fields] = [true, false].map((isOfModel) =>
    [...parts].filter(([key]) => key.startsWith(OF_MODEL) === isOfModel),
  )
  return {
    ...Object.fromEntries(fields!),
    model: Object.fromEntries(model!.map(([key, value]) => [key.slice(OF_MODEL.length), value])),
  } as unknown as ScopeState
}

/** Keeps the state of a new entry; answers that of the entry before it. */
export async function keepEntryState(
  tx: KeptTransaction,
  scope: string,
  seq: number,
  state: ScopeState,
  unread?: unknown,
): Promise<ScopeState | undefined> {
  const parts = partsOf(state)
  const before = await lastBefore(tx, scope, seq)
  const isPlain = unread === undefined && !state.unreadable
  const chain = before && isPlain && before.depth + 1 < CHECKPOINT_EVERY && changesFrom(before, parts)
  tx.put('entryStates', keyOf(scope, seq), chain || checkpoint(parts, before, unread))
  return before && joined(before.parts)
}

export async function readAt(tx: KeptTransaction, scope: string, seq: number): Promise<Rebuilt | undefined> {
  const state = await tx.get('entryStates', keyOf(scope, seq))
  if (!state) return undefined
  if (state.form !== 'changes') return checkpointAt(tx, scope, seq, state)

  const start = await tx.get('entryStates', keyOf(scope, state.base))
  const chain = await tx.range('entryStates', {
    from: keyOf(scope, state.base + 1),
    below: keyOf(scope, seq + 1),
  })
  let rebuilt = await checkpointAt(tx, scope, state.base, start)
  for (const { value } of chain) {
    if (value.form === 'changes') rebuilt = applyChanges(rebuilt, value.changes)
  }
  return { ...rebuilt, depth: state.depth }
}

async function lastBefore(tx: KeptTransaction, scope: string, seq: number): Promise<Rebuilt | undefined> {
  const [last] = await tx.range('entryStates', {
    from: keyOf(scope, ''),
    below: keyOf(scope, seq),
    reverse: true,
    limit: 1,
  })
  return last && readAt(tx, scope, numberIn(last.key))
}

async function checkpointAt(
  tx: KeptTransaction,
  scope: string,
  seq: number,
  state: EntryState | undefined,
): Promise<Rebuilt> {
  if (!state || state.form === 'changes') {
    throw new Error('a chain of changes starts at an entry that is not a checkpoint')
  }
  const held = heldParts(state)
  const pointed = new Map<number, EntryState | undefined>()
  const parts = new Map<string, unknown>()
  const holders = new Map<string, number>()
  for (const [key, part] of held) {
    const holder = 'at' in part ? part.at : seq
    if ('at' in part && !pointed.has(part.at)) {
      pointed.set(part.at, await tx.get('entryStates', keyOf(scope, part.at)))
    }
    parts.set(key, 'at' in part ? valueIn(pointed.get(part.at), key) : part.value)
    holders.set(key, holder)
  }
  return { parts, holders, base: seq, depth: 0 }
}

function heldParts(state: Exclude<EntryState, ChangeChain>): [string, Checkpoint['parts'][string]][] {
  if (state.form === 'checkpoint') return Object.entries(state.parts)
  return [...partsOf(state)].map(([key, value]) => [key, { value }])
}

function valueIn(state: EntryState | undefined, key: string): unknown {
  const part = state && state.form !== 'changes' && new Map(heldParts(state)).get(key)
  if (!part || !('value' in part)) throw new Error(`an entry points to a ${key} that no checkpoint holds`)
  return part.value
}

function checkpoint(parts: Parts, before: Rebuilt | undefined, unread: unknown): Checkpoint {
  const held = [...parts].map(([key, value]) => {
    // A pointer costs the reading of another entry: only lists and records are worth one.
    const at = value instanceof Object ? before?.holders.get(key) : undefined
    return [key, at !== undefined && same(value, before?.parts.get(key)) ? { at } : { value }] as const
  })
  return {
    form: 'checkpoint',
    parts: Object.fromEntries(held),
    ...(unread !== undefined && { unread }),
  }
}

/** What changed since the entry before; nothing where replaying it would not give the same state. */
function changesFrom(before: Rebuilt, parts: Parts): ChangeChain | undefined {
  const changes = changesBetween(before.parts, parts)
  const replayed = applyChanges(before, changes).parts
  const isTrue =
    replayed.size === parts.size &&
    Object.keys(changes).every(
      (key) => replayed.has(key) === parts.has(key) && same(replayed.get(key), parts.get(key)),
    )
  return isTrue ? { form: 'changes', base: before.base, depth: before.depth + 1, changes } : undefined
}

function changesBetween(before: Parts, after: Parts): Changes {
  const changed = [...after]
    .filter(([key, value]) => !before.has(key) || !same(value, before.get(key)))
    .map(([key, value]): [string, PartChange] => {
      const list = before.has(key) ? listChange(before.get(key), value) : undefined
      return [key, list ? { list } : { value }]
    })
  const gone = [...before.keys()]
    .filter((key) => !after.has(key))
    .map((key): [string, PartChange] => [key, { gone: true }])
  return Object.fromEntries([...changed, ...gone])
}

function applyChanges(state: Rebuilt, changes: Changes): Rebuilt {
  const parts = new Map(state.parts)
  const holders = new Map(state.holders)
  for (const [key, change] of Object.entries(changes)) {
    holders.delete(key)
    if ('gone' in change) parts.delete(key)
    else parts.set(key, 'list' in change ? applyList(parts.get(key), change.list) : change.value)
  }
  return { ...state, parts, holders }
}
