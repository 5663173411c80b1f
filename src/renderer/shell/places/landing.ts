import type { ToastRecord } from '#renderer/kit/notices/toastRecord.ts'
import { ancestorScopes, ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { type ScopeSnapshot, readScopes } from '#renderer/model/repositories/readScopes.ts'
import type { ScopeRepository } from '#renderer/model/repositories/repositories.ts'
import { afterFreeTime } from '#shared/afterFreeTime.ts'
import { pageRow } from '#shared/places/pages.ts'
import type { Place } from '#shared/places/place.ts'
import type { Values } from '#shared/words/interpolate.ts'

import { scopeUp } from '../frame/frameStore.ts'
import { type Arrival, arriveAt, placeOfView } from './arriveAt.ts'
import { factsOf, nearestPlace, type ReadScope } from './nearestPlace.ts'

/** A notice whose words are ready. */
export interface Said {
  readonly words: string
  readonly severity: ToastRecord['severity']
}

/** Where the app opens; without a place it is the home of the organisation. */
export interface Landing extends Partial<Arrival> {
  /** What the person is told once the app is up. */
  readonly notice?: string
  readonly noticeWith?: Values
  /** A notice that was put into words before this source opened, such as how a copy arrived in it. */
  readonly said?: Said
}

/** A place's scope as the start read it, or the nearest scope above that exists. */
export type HeldScope =
  | (ReadScope & { readonly snapshot: ScopeSnapshot; readonly nearest?: undefined })
  | { readonly nearest: string }

/** Where a source says that it opens. */
export interface OpensAt {
  readonly scope: string
  readonly view?: string
}

/** How long the start waits for a scope before it shows that scope's home instead. */
const BOOT_READ_MS = 4000

const GONE = { notice: 'shell.placeGone' }
export const UNREAD = { notice: 'org.notReadTip' }

/** The place in the address decides, unless a source is still to be chosen; else the scope where the source opens. */
export function bootDecidedBy(
  place: Place | undefined,
  opensAt?: OpensAt,
): { readonly place: Place } | { readonly place?: undefined; readonly read: string | undefined } {
  return place ? { place } : { read: opensAt?.view ? opensAt.scope : undefined }
}

/** The scope to read before a place can be shown; a home, and a page around it, is shown without reading one. */
export function placeToRead(to: Place): string | undefined {
  const { on } = pageRow(to.page)
  return on === 'home' || on === 'frame' ? undefined : to.scope
}

/** Nothing for a scope that is there and would not read. */
export async function readPlaceOrNearest(
  scopes: ScopeRepository,
  path: string,
): Promise<HeldScope | undefined> {
  const paths = [path, ...ancestorScopes(path)]
  const [snapshot, ...above] = await readScopes(scopes, paths)
  if (!snapshot && (await scopes.tree()).unreadable?.includes(path)) return undefined
  if (!snapshot) return { nearest: above.find((scope) => scope !== undefined)?.path ?? ROOT_SCOPE }
  return {
    snapshot,
    model: snapshot.model,
    ancestorDecisions: above.flatMap((scope) => scope?.model.decisions ?? []),
  }
}

/** Where the app opens for the place in the address. */
export async function landedAt(
  reading: Promise<HeldScope | undefined>,
  place: Place,
  ms = BOOT_READ_MS,
): Promise<Landing> {
  const answer = await inTime(reading, ms)
  const landing = answer === 'late' ? homeOf(place.scope) : placeLanding(answer.held, place)
  const { finding } = place
  return finding === undefined ? landing : { ...landing, place: { ...landing.place, finding } }
}

/** Where the app opens for a source that says so itself. */
export async function reopened(
  reading: Promise<ScopeSnapshot | undefined>,
  path: string,
  opensAt?: OpensAt,
  ms = BOOT_READ_MS,
): Promise<Landing> {
  const answer = await inTime(reading, ms)
  return answer === 'late' ? homeOf(path) : landingOf(answer.held, opensAt)
}

/** What is read in time, or "late". What comes too late, a failure too, is nobody's concern any more. */
async function inTime<Held>(reading: Promise<Held>, ms: number): Promise<{ readonly held: Held } | 'late'> {
  let stop = () => {}
  const late = new Promise<'late'>((resolve) => {
    stop = afterFreeTime(ms, () => resolve('late'))
  })
  try {
    return await Promise.race([reading.then((held) => ({ held })), late])
  } finally {
    stop()
  }
}

export function landingOf(held: ScopeSnapshot | undefined, opensAt?: OpensAt): Landing {
  if (!opensAt) return {}
  if (!opensAt.view) return homeOf(opensAt.scope)
  if (!held) return {}
  const view = held.model.diagrams.find(({ id }) => id === opensAt.view)
  return arriveAt(view ? placeOfView(held.path, view) : { scope: held.path }, held)
}

export function placeLanding(held: HeldScope | undefined, place: Place): Arrival & Landing {
  if (placeToRead(place) === undefined) return arriveAt(place)
  // What would not read is not gone, so nobody is told that it is.
  if (!held) return { ...homeOf(place.scope), ...UNREAD }
  const asksMore = Boolean(place.page ?? place.id)
  if (held.nearest !== undefined) {
    const notice = held.nearest === ROOT_SCOPE && place.scope !== ROOT_SCOPE ? noScope(place) : GONE
    return { ...homeOf(held.nearest), ...(asksMore || held.nearest !== ROOT_SCOPE ? notice : {}) }
  }

  const near = nearestPlace(place, { scopeIs: () => true, ...factsOf(held) })
  const landing = arriveAt(near, held.snapshot)
  // The home stands in for what cannot be shown. Topics and building blocks show without the scope being open.
  const isThere = landing.place.page !== 'home' && near.page === place.page && near.id === place.id
  return isThere || !asksMore ? landing : { ...landing, ...GONE }
}

/** The landing with a page that stands around it, as the preferences do. */
export function landingUnder(page: string, landing: Landing): Landing {
  const { place = homeOf(ROOT_SCOPE).place, under = [], open } = landing
  return { ...landing, place: { scope: scopeUp({ open, place }), page }, under: [...under, place] }
}

const homeOf = (path: string): Arrival => arriveAt({ scope: path, page: 'home' })

const noScope = ({ scope }: Place) => ({ notice: 'shell.placeNoScope', noticeWith: { scope } })
