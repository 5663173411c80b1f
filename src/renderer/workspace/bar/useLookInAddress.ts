import { use, useEffect, useSyncExternalStore } from 'react'

import { shownAsOf } from '#renderer/diagram/editorShell/shownDay/dayShown.ts'
import type { ShownDays } from '#renderer/diagram/editorShell/shownDay/useShownDays.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { FrameStoreContext } from '#renderer/shell/frame/useFrameFacts.ts'

const TODAY = 'today'
const NEVER = () => () => {}

/** Keeps the day that a view is looked at in the address of the window, and takes the day that an address asks for. */
export function useLookInAddress(
  { days, show }: ShownDays,
  view: StoredDiagram | undefined,
  looking: boolean,
): void {
  const frame = use(FrameStoreContext)
  const lookOf = looking ? view?.id : undefined
  const lookDay = looking && view ? (shownAsOf(view, days) ?? TODAY) : undefined
  useEffect(() => frame?.set({ lookOf, lookDay }), [frame, lookOf, lookDay])
  useEffect(() => () => frame?.set({ lookOf: undefined, lookDay: undefined }), [frame])

  const asked = useSyncExternalStore(frame?.subscribe ?? NEVER, () => frame?.get().asksLook)
  const viewId = view?.id
  useEffect(() => {
    const target = asked?.view ?? viewId
    if (!frame || !asked || target === undefined) return
    frame.set({ asksLook: undefined })
    show(target, asked.day === TODAY ? undefined : asked.day)
  }, [frame, asked, viewId, show])
}
