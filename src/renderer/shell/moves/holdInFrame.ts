import { isViewPageName, pageRow } from '#shared/places/pages.ts'
import { type Place, readFinding, viewFacetsOf } from '#shared/places/place.ts'

import type { FramePatch, FrameStore } from '../frame/frameStore.ts'

/** Puts into the frame what a place says beside its scope, page and record; what it does not say is let go. */
export function holdInFrame(frame: FrameStore, to: Place): void {
  frame.set(choicesOf(to))
}

/** The technology's register is a tab of the register. */
export function listPageOf({ page }: Pick<Place, 'page'>): string | undefined {
  return page === 'technologyRegister' ? 'register' : page
}

function choicesOf(to: Place): FramePatch {
  const { id, select, look, panel, list, colour, day } = to
  const page = listPageOf(to)
  const tab = to.tab ?? (to.page === 'technologyRegister' ? 'services' : undefined)
  const pick = page === 'register' ? (id ?? select) : page === 'checks' ? id : undefined
  const person = page === 'people' ? (id ?? select) : undefined
  const isReading = day !== 'today' && pageRow(page).read
  const reading = isReading ? day : undefined
  // A walk through findings goes on over many places.
  const finding = to.finding === undefined ? undefined : readFinding(to.finding)

  return {
    panel,
    tab,
    look,
    tabOf: (tab ?? look) === undefined ? undefined : page,
    record: person,
    recordOf: person === undefined ? undefined : 'people',
    facets: id !== undefined && isViewPageName(page) ? viewFacetsOf(to, id) : undefined,
    list,
    pick,
    listOf: (list ?? pick) === undefined ? undefined : page,
    colour,
    day: reading,
    readingOf: (colour ?? reading) === undefined ? undefined : id,
    asksLook: day === undefined || isReading ? undefined : { day, ...(id !== undefined && { view: id }) },
    ...(finding && { finding }),
  }
}
