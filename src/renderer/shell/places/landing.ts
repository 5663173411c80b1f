import type { ToastRecord } from '#renderer/kit/notices/toastRecord.ts'
import { ancestorScopes, ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { type ScopeSnapshot, readScopes } from '#renderer/model/repositories/readScopes.ts'
import type { ScopeRepository } from '#renderer/model/repositories/repositories.ts'
import { given } from '#shared/given.ts'
import { isViewPageName, pageRow } from '#shared/places/pages.ts'
import { type Place, type ViewFacets, viewFacetsOf, viewFor } from '#shared/places/place.ts'
import type { Values } from '#shared/words/interpolate.ts'

import { factsOf, nearestPlace, type ReadScope } from './nearestPlace.ts'
import { initialPageFor, type ScopePage } from './scopePage.ts'

/** A notice whose words are ready. */
export interface Said {
  readonly words: string
  readonly severity: ToastRecord['severity']
}

/** Where the app opens. With neither a scope nor a home it is the home of the organisation. */
export interface Landing {
  /** The scope to open, on the view it is to show. */
  readonly initialProject?: ScopeSnapshot
  /** The scope whose home is shown; never the organisation. */
  readonly initialHome?: string
  readonly initialPage?: ScopePage
  readonly initialHomePage?: string
  readonly initialList?: { readonly tab?: string; readonly list?: string; readonly pick?: string }
  /** The person picked on the people page. */
  readonly initialHomeRecord?: string
  readonly initialFramePage?: string
  readonly initialFacets?: ViewFacets
  readonly initialLook?: { readonly view: string; readonly day: string }
  readonly initialFinding?: string
  /** What the person is told once the app is up. */
  readonly notice?: string
  readonly noticeWith?: Values
  /** A notice that was put into words before this source opened, such as how a copy arrived in it. */
  readonly said?: Said
  /** A dialog that the address asks for. */
  readonly dialog?: string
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
export const BOOT_READ_MS = 4000

const GONE = { notice: 'shell.placeGone' }
const UNREAD = { notice: 'org.notReadTip' }

/** The place in the address decides, unless a source is still to be chosen; else the scope where the source opens. */
export function bootDecidedBy(
  place: Place | undefined,
  opensAt?: OpensAt,
): { readonly place: Place } | { readonly place?: undefined; readonly read: string | undefined } {
  return place ? { place } : { read: opensAt?.view ? opensAt.scope : undefined }
}

/** The scope to read before a place can be shown; a home is shown without reading one. */
export function placeToRead({ scope, page }: Place): string | undefined {
  return pageRow(page).on === 'home' ? undefined : scope
}

export async function readPlaceOrNearest(scopes: ScopeRepository, path: string): Promise<HeldScope> {
  const paths = [path, ...ancestorScopes(path)]
  const [snapshot, ...above] = await readScopes(scopes, paths)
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
  return { ...landing, ...given({ initialFinding: place.finding }) }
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
export async function inTime<Held>(
  reading: Promise<Held>,
  ms: number,
): Promise<{ readonly held: Held } | 'late'> {
  let timer: ReturnType<typeof setTimeout> | undefined
  const late = new Promise<'late'>((resolve) => {
    timer = setTimeout(resolve, ms, 'late')
  })
  try {
    return await Promise.race([reading.then((held) => ({ held })), late])
  } finally {
    clearTimeout(timer)
  }
}

export function landingOf(held: ScopeSnapshot | undefined, opensAt?: OpensAt): Landing {
  if (!opensAt) return {}
  if (!opensAt.view) return homeOf(opensAt.scope)
  if (!held) return {}
  return held.model.diagrams.length === 0
    ? homeOf(held.path)
    : { initialProject: openedOn(held, opensAt.view) }
}

export function placeLanding(held: HeldScope | undefined, place: Place): Landing {
  const home = homeOf(place.scope)
  if (pageRow(place.page).on === 'frame') return { ...home, ...given({ initialFramePage: place.page }) }
  if (pageRow(place.page).on === 'home') return { ...home, ...homePageLanding(place) }
  // What would not read is not gone, so nobody is told that it is.
  if (!held) return { ...home, ...UNREAD }
  if (held.nearest !== undefined) {
    return held.nearest === ROOT_SCOPE ? scopeNotThere(place) : { ...homeOf(held.nearest), ...GONE }
  }

  const { snapshot } = held
  const near = nearestPlace(place, { scopeIs: () => true, ...factsOf(held) })
  const notice = near.page === place.page && near.id === place.id ? {} : GONE
  if (near.page === 'home') return { ...home, ...(place.page || place.id ? notice : {}) }
  if (!near.page) return { initialProject: snapshot, ...notice }
  if (!isViewPageName(near.page)) {
    return { initialProject: snapshot, ...given({ initialPage: initialPageFor(near) }), ...notice }
  }

  const view = viewFor(near.page, near.id, snapshot.model.diagrams, snapshot.activeDiagramId)
  if (!view) return { ...home, ...GONE }
  const { select, tab, edit, day } = near
  return {
    initialProject: openedOn(snapshot, view),
    ...given({
      initialPage: select || tab || edit ? initialPageFor({ ...near, id: view }) : undefined,
      initialFacets: viewFacetsOf(near, view),
      initialLook: day ? { view, day } : undefined,
    }),
    ...notice,
  }
}

/** The home page itself, and what is picked on it. */
export function homePageLanding(place: Place): Landing {
  if (!place.page || place.page === 'home') return {}
  const isTechnology = place.page === 'technologyRegister'
  const page = isTechnology ? 'register' : place.page
  const list = given({
    tab: place.tab ?? (isTechnology ? 'services' : undefined),
    list: place.list,
    pick: pickOn(page, place),
  })
  return {
    initialHomePage: page,
    ...(Object.keys(list).length > 0 && { initialList: list }),
    ...given({ initialHomeRecord: page === 'people' ? (place.id ?? place.select) : undefined }),
  }
}

function pickOn(page: string, { id, select, field }: Place): string | undefined {
  if (page === 'register') return id ?? select
  if (page === 'checks' || page === 'blocks' || page === 'topics') return id
  return page === 'settings' ? field : undefined
}

function homeOf(path: string): Landing {
  return path === ROOT_SCOPE ? {} : { initialHome: path }
}

function openedOn(scope: ScopeSnapshot, view: string): ScopeSnapshot {
  const isThere = scope.model.diagrams.some(({ id }) => id === view)
  return isThere ? { ...scope, activeDiagramId: view } : scope
}

function scopeNotThere({ scope, page, id }: Place): Landing {
  if (!page && !id) return {}
  return scope === ROOT_SCOPE ? GONE : { notice: 'shell.placeNoScope', noticeWith: { scope } }
}
