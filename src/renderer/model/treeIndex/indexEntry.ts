import { byId } from '#shared/order.ts'

import { isStandIn } from '../elements/standIns.ts'
import type { Element } from '../kinds/element.ts'
import type { ElementKind } from '../kinds/elementKinds.ts'
import { DATED_PHASES } from '../kinds/lifecycle.ts'
import { scopeSegments } from '../kinds/scopePaths.ts'
import { isDay } from '../kinds/storedDays.ts'
import { isUnit } from '../organisation/units.ts'

/** An element without what is read only where its scope is open. */
export type IndexedElement = Omit<Element, 'description'>

/** One element as one scope holds it: its own definition, or a copy of another scope's. */
export interface HeldElement {
  readonly scope: string
  readonly element: IndexedElement
}

/** What the scope that defines an element says of it; only what is said is there. */
interface MasterDetail extends Partial<
  Pick<
    Element,
    | 'category'
    | 'lifecycle'
    | 'lifecycleDates'
    | 'owner'
    | 'parentId'
    | 'partyId'
    | 'platformArchetype'
    | 'ratings'
    | 'technology'
    | 'vendor'
  >
> {
  readonly outside?: true
  readonly shared?: true
  /** The first day on which it is gone. */
  readonly retired?: string
}

/** All that the whole organisation says of one element id. */
export interface IndexEntry extends MasterDetail {
  readonly id: string
  readonly kind: ElementKind
  readonly name: string
  /** The deepest scope that defines it; absent where only copies are left. */
  readonly master?: string
  /** The scopes above that define it too, the deepest first. */
  readonly declarations: readonly string[]
  /** Without a master: the scope that the first copy names. */
  readonly cachedRef?: string
  /** The scopes that hold a copy. */
  readonly drawnIn: readonly string[]
  /** The scopes whose copy or declaration says something else than the master. */
  readonly stale: readonly string[]
  /** The scopes, all as deep as the master, that each claim the element. */
  readonly conflict?: readonly string[]
  /** The scopes that define it, where some call it a unit and others do not. */
  readonly kindClash?: readonly string[]
}

/** The entry for one id. All that hold it are given, in the order of the scopes. */
export function indexEntry(held: readonly [HeldElement, ...HeldElement[]]): IndexEntry {
  const { id } = held[0].element
  const copies = held.filter(({ element }) => isStandIn(element))
  const definitions = deepestFirst(held.filter(({ element }) => !isStandIn(element)))
  const drawnIn = copies.map(({ scope }) => scope)
  const [master] = definitions
  if (!master) {
    const [{ element }] = held
    const cachedRef = element.ref
    return {
      id,
      kind: element.kind,
      name: element.name,
      declarations: [],
      ...(cachedRef !== undefined && { cachedRef }),
      drawnIn,
      stale: [],
    }
  }

  const { kind, name } = master.element
  const tied = definitions.filter(({ scope }) => depthOf(scope) === depthOf(master.scope))
  const declarations = definitions.slice(tied.length)
  const stale = [
    ...copies.filter(({ element }) => element.name !== name || element.ref !== master.scope),
    ...declarations.filter(({ element }) => element.name !== name),
  ]
  const units = definitions.filter(({ element }) => isUnit(element))
  return {
    id,
    kind,
    name,
    ...masterDetailOf(master.element),
    master: master.scope,
    declarations: declarations.map(({ scope }) => scope),
    drawnIn,
    stale: scopesOf(stale),
    ...(tied.length > 1 && { conflict: scopesOf(tied) }),
    ...(units.length > 0 && units.length < definitions.length && { kindClash: scopesOf(definitions) }),
  }
}

/** The scopes that hold an element, as its own or as a copy. */
export function scopesHolding({
  master,
  declarations,
  conflict = [],
  drawnIn,
}: IndexEntry): readonly string[] {
  return [...(master === undefined ? [] : [master]), ...conflict, ...declarations, ...drawnIn]
}

/** The definition that counts first. Of several in scopes of one depth it is the first given. */
export function deepestFirst<Held extends { readonly scope: string }>(held: readonly Held[]): Held[] {
  return held.toSorted((one, other) => depthOf(other.scope) - depthOf(one.scope))
}

const depthOf = (path: string) => scopeSegments(path).length

/** In an order that is the same on every machine, since findings are told apart by it. */
const scopesOf = (held: readonly HeldElement[]) => held.map(({ scope }) => scope).toSorted(byId)

function masterDetailOf(element: IndexedElement): MasterDetail {
  const { parentId, outside, partyId, owner, category, platformArchetype, shared, vendor } = element
  const { technology, ratings, lifecycle, lifecycleDates = {} } = element
  const isOwned = typeof owner === 'string' ? owner.trim() !== '' : owner !== undefined
  const dates = DATED_PHASES.filter((phase) => isDay(lifecycleDates[phase]))
  return {
    ...(parentId && { parentId }),
    ...(outside && { outside }),
    ...(partyId && { partyId }),
    ...(isOwned && { owner }),
    ...(category && { category }),
    ...(platformArchetype && { platformArchetype }),
    ...(shared && { shared }),
    ...(ratings && { ratings }),
    ...(isDay(lifecycleDates.retired) && { retired: lifecycleDates.retired }),
    ...(vendor && { vendor }),
    ...(technology && { technology }),
    ...(lifecycle !== 'live' && { lifecycle }),
    ...(dates.length > 0 && {
      lifecycleDates: Object.fromEntries(dates.map((phase) => [phase, lifecycleDates[phase]])),
    }),
  }
}
