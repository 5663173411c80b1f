import { recordsById } from '#renderer/model/kinds/remembered.ts'

import { itemsOf, LIST_OF, type OperatingModel } from '../operatingModel.ts'
import type { Library, UnitTypeEntry } from './builtIn/library.ts'
import { broughtFrom, entryOf, type HeldEntry, standsFor } from './libraryLookups.ts'

/** Where a unit type that comes in sits. */
export interface Placement {
  readonly top: boolean
  readonly within: readonly SitsAt[]
}

/** An entry of the library, or a unit type that the organisation has. */
type SitsAt = { readonly entry: string } | { readonly type: string }

/** What a person says of the entries that come in, by entry. */
export interface Choices {
  readonly names: ReadonlyMap<string, string>
  readonly placements: ReadonlyMap<string, Placement>
  /** The record of the organisation that is what the entry is. */
  readonly reuse: ReadonlyMap<string, string>
}

type Fate =
  | { readonly fate: 'made' }
  | { readonly fate: 'reused'; readonly id: string }
  /** `matched`: the record was not made from the entry, but said to be what it is. */
  | { readonly fate: 'inModel'; readonly id: string; readonly matched: boolean }

export type ReachedEntry = HeldEntry &
  Fate & {
    readonly entry: string
    /** It was chosen, and is not only needed. */
    readonly asked: boolean
    /** The entries that need it. */
    readonly by: readonly string[]
  }

export interface Reach {
  readonly model: OperatingModel
  readonly library: Library
  /** The chosen entries, in the order chosen. */
  readonly entries: readonly string[]
  readonly choices: Pick<Choices, 'placements' | 'reuse'>
}

/** What comes in with the chosen entries: also all that these need. */
export function entriesReached(reach: Reach): ReachedEntry[] {
  const { library, entries } = reach
  const reached = new Map<string, { readonly fate: Fate; readonly by: Set<string> }>()

  function visit(entry: string, by?: string) {
    const known = reached.get(entry)
    if (known) {
      if (by !== undefined) known.by.add(by)
      return
    }
    const held = entryOf(library, entry)
    if (!held) return
    const fate = fateOf(reach, held)
    reached.set(entry, { fate, by: new Set(by === undefined ? [] : [by]) })
    if (fate.fate === 'made') for (const needed of needs(reach, held)) visit(needed, entry)
  }
  for (const entry of entries) visit(entry)

  return itemsOf(library).flatMap((held) => {
    const { entry } = held.item
    const found = reached.get(entry)
    return found ? [{ ...held, ...found.fate, entry, asked: entries.includes(entry), by: [...found.by] }] : []
  })
}

function fateOf({ model, library, choices }: Reach, { kind, item }: HeldEntry): Fate {
  const reused = kind === 'responsibility' ? undefined : choices.reuse.get(item.entry)
  if (reused !== undefined && recordsById<{ id: string }>(model[LIST_OF[kind]]).has(reused)) {
    return { fate: 'reused', id: reused }
  }
  const standing = broughtFrom(model, library, item.entry)
  if (!standing) return { fate: 'made' }
  const matched = standsFor(standing, { library: library.id, entry: item.entry }) === 'matched'
  return { fate: 'inModel', id: standing.item.id, matched }
}

function needs({ library, choices }: Reach, { kind, item }: HeldEntry): string[] {
  if (kind === 'responsibility') return []
  if (kind === 'role') return item.duties.map(({ responsibility }) => responsibility)
  return [...item.slots.map(({ role }) => role), ...withinEntries(library, item, choices.placements)]
}

/** The unit types of the library in which an entry will sit. */
function withinEntries(library: Library, item: UnitTypeEntry, placements: Choices['placements']): string[] {
  const placed = placements.get(item.entry)?.within.flatMap((at) => ('entry' in at ? [at.entry] : []))
  return (placed ?? item.within).filter((entry) => library.unitTypes.some((type) => type.entry === entry))
}
