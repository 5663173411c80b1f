import { useEffect } from 'react'

import { isLookingAway, shownAsOf } from '#renderer/diagram/editorShell/shownDay/dayShown.ts'
import type { FrameStore } from '#renderer/shell/frame/frameStore.ts'
import { useAsked, useFrame, useFrameStore } from '#renderer/shell/frame/usePlace.ts'
import { placeOfView } from '#renderer/shell/places/arriveAt.ts'
import { given } from '#shared/given.ts'
import { pageRow } from '#shared/places/pages.ts'
import { pageOver, type Place, samePlace } from '#shared/places/place.ts'

import type { WorkspaceParts } from '../workspaceParts.ts'

const TODAY = 'today'

/** The session says which view is up, since undo moves it too. This tells the place, and does what is asked there. */
export function useTellPlace({ project, session, showElement, viewing }: WorkspaceParts): void {
  const frame = useFrameStore()
  const place = useFrame(frame, 'place')
  const { path } = project
  const { activeDiagramId, model, steps } = session
  const view = model.diagrams.find(({ id }) => id === activeDiagramId)
  const { days, show } = viewing

  useAsked(place.scope === path && !pageOver(place), ({ select, line, field, day }) => {
    if (day !== undefined && view) show(view.id, day === TODAY ? undefined : day)
    if (select !== undefined) showElement.show(select, { line, field })
  })

  const shown = view && placeOfView(path, view)
  const day = view && isLookingAway(view, days) ? (shownAsOf(view, days) ?? TODAY) : undefined
  useEffect(() => {
    // An effect further in may have gone to another view since this was drawn; that is told when it is drawn.
    if (session.currentActiveId() !== activeDiagramId) return
    // Another scope may have been opened, whose screen has yet to take the place of this one.
    if (frame.get().session?.scope === path) tellView(frame, shown ?? { scope: path }, day)
  })

  useEffect(() => steps.onRenamed((ids) => followIds(frame, ids)), [frame, steps])
}

/** The view is the place itself, or lies under the page that is up. */
function tellView(frame: FrameStore, view: Place, day: string | undefined): void {
  const { place, under = [] } = frame.get()
  const stack = [...under, place]
  const at = stack.findIndex((each) => each.scope === view.scope && !pageOver(each))
  const before = stack[at]
  // A page may have opened in a scope without views, which closing it leaves.
  if (!before && !view.page) return

  const isSame = before !== undefined && before.page === view.page && before.id === view.id
  const { panel, finding } = before ?? {}
  const shown = isSame ? before : { ...view, ...given({ panel, finding }) }
  const isOwnDay = pageRow(view.page).read
  const told: Place = { ...given({ ...shown, day: isOwnDay ? shown.day : day }), scope: view.scope }
  if (samePlace(before, told)) return
  if (told.scope === place.scope && !pageOver(place)) frame.set({ place: told, movedBy: undefined })
  else frame.set({ under: before ? under.with(at, told) : [told, ...under] })
}

/** Records that were made here may be given other ids by their source. */
function followIds(frame: FrameStore, ids: Readonly<Record<string, string>>): void {
  const { place, under } = frame.get()
  const idNow = (id: string) => (Object.hasOwn(ids, id) && ids[id]) || id
  const follow = (at: Place): Place => {
    const { id, focus, pair } = at
    const named = { id: id && idNow(id), focus: focus && idNow(focus) }
    return { ...at, ...given({ ...named, pair: pair?.split(',').map(idNow).join(',') }) }
  }
  frame.set({ place: follow(place), under: under?.map(follow) })
}
