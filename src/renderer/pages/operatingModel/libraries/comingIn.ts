import { fold } from '#renderer/model/lists/searchStems.ts'
import { inOwnOrder } from '#renderer/model/organisation/ownOrder.ts'
import type { Language } from '#shared/words/languages.ts'

import { itemOf, itemsOf, type OperatingModel } from '../operatingModel.ts'
import type { Library, UnitTypeEntry } from './builtIn/library.ts'
import { type Choices, entriesReached, type Placement, type ReachedEntry } from './entriesReached.ts'
import { defaultPlacement, type PlacementChoice, placementOf } from './entryPlacements.ts'
import { alikeOf, broughtFrom, type HeldEntry, standingAmong } from './libraryLookups.ts'

/** What a person has changed of what comes in, by entry. */
export interface ComingEdits {
  readonly names: ReadonlyMap<string, string>
  readonly places: ReadonlyMap<string, PlacementChoice>
  /** The record to use in place of the entry; nothing for a new one. */
  readonly reuse: ReadonlyMap<string, string | undefined>
}

export const NO_EDITS: ComingEdits = { names: new Map(), places: new Map(), reuse: new Map() }

/** A unit type or a role that comes in, or that is there. */
export type ComingRow = Exclude<ReachedEntry, { readonly kind: 'responsibility' }> & {
  /** What the library calls it. */
  readonly term: string
  readonly name: string
  /** The record of the organisation that may well be what the entry is. */
  readonly suggested: string | undefined
  readonly place: PlacementChoice | undefined
}

export interface Coming {
  readonly rows: readonly ComingRow[]
  readonly made: readonly ReachedEntry[]
  readonly choices: Choices
}

interface ComingGiven {
  readonly model: OperatingModel
  readonly library: Library
  /** The chosen entries, in the order chosen. */
  readonly entries: readonly string[]
  readonly language: Language
  readonly edits: ComingEdits
}

/** What the chosen entries would bring with them, as it stands with the person's edits. */
export function whatWillComeIn(given: ComingGiven): Coming {
  const { model, library, entries, language, edits } = given
  const { choices, places, suggested } = settle(given)
  const reached = entriesReached({ model, library, entries, choices })
  const rows = reached.flatMap((each): ComingRow[] => {
    if (each.kind === 'responsibility') return []
    const { entry, fate } = each
    const term = each.item.name[language]
    const name =
      fate === 'made' ? edits.names.get(entry)?.trim() || term : (itemOf(model, each.id)?.item.name ?? term)
    return [{ ...each, term, name, suggested: suggested.get(entry), place: places.get(entry) }]
  })
  return { rows, made: reached.filter(({ fate }) => fate === 'made'), choices }
}

/** The person's edits, and what holds where they said nothing. */
function settle({ model, library, edits }: ComingGiven) {
  const places = new Map<string, PlacementChoice>()
  const placements = new Map<string, Placement>()
  const suggested = new Map<string, string>()
  const reuse = new Map<string, string>()
  for (const entry of library.unitTypes) {
    const { choice, placement } = placed(model, library, entry, edits.places.get(entry.entry))
    places.set(entry.entry, choice)
    placements.set(entry.entry, placement)
  }
  for (const held of itemsOf(library)) {
    const { entry } = held.item
    const suggestion = suggestedReuse(model, library, held)
    if (suggestion !== undefined) suggested.set(entry, suggestion)
    const isSaid = edits.reuse.has(entry)
    const isUsual = held.kind === 'role' && !broughtFrom(model, library, entry)
    const reused = isSaid ? edits.reuse.get(entry) : isUsual ? suggestion : undefined
    if (reused !== undefined) reuse.set(entry, reused)
  }
  return { choices: { names: edits.names, placements, reuse }, places, suggested }
}

function placed(
  { unitTypes }: OperatingModel,
  library: Library,
  entry: UnitTypeEntry,
  chosen: PlacementChoice | undefined,
) {
  const said = chosen && placementOf(unitTypes, entry, chosen)
  if (chosen && said) return { choice: chosen, placement: said }
  const choice = defaultPlacement(unitTypes, library, entry)
  return { choice, placement: placementOf(unitTypes, entry, choice)! }
}

/** The organisation's own record that may be what an entry is: made from one like it, or of the same name. */
function suggestedReuse(
  model: OperatingModel,
  { id }: Library,
  { kind, item }: HeldEntry,
): string | undefined {
  if (kind === 'responsibility') return undefined
  const records = itemsOf({ ...model, unitTypes: inOwnOrder(model.unitTypes) }).filter(
    (record) => record.kind === kind,
  )
  for (const entry of [{ library: id, entry: item.entry }, ...alikeOf(item)]) {
    const standing = standingAmong(records, entry)
    if (standing) return standing.item.id
  }
  const names = new Set(Object.values(item.name).map(comparable))
  return records.find((record) => names.has(comparable(record.item.name)))?.item.id
}

/** “Scrum-Team” and “scrum team” are one name. */
const comparable = (name: string) => fold(name).replaceAll(/[^\p{L}\p{N}]+/gu, '')
