import { useLayoutEffect } from 'react'

import { firstMarked } from '../../poster/posterMarks.ts'

const ROOM = '--names-room'

/**
 * Leaves room at the end of the names for the panel. They get it only once the panel covers what was selected, and keep
 * it while anything is: names must not jump to other columns at every press.
 */
export function useRoomForPick(
  page: HTMLElement | null,
  selectedId: string | undefined,
  panelWidth: number,
): void {
  useLayoutEffect(() => {
    if (!page) return
    if (selectedId === undefined) {
      page.style.removeProperty(ROOM)
      return
    }
    const picked = firstMarked(page, 'data-element-id', selectedId)
    // Beside a name there is more to press, up to the end of its column.
    const end = (picked?.closest('.sheet-area') ?? picked)?.getBoundingClientRect().right
    const isCovered = end !== undefined && end > page.getBoundingClientRect().right - panelWidth
    if (!isCovered && !page.style.getPropertyValue(ROOM)) return
    page.style.setProperty(ROOM, `${panelWidth}px`)
    if (isCovered) picked?.scrollIntoView({ block: 'nearest' })
  }, [page, selectedId, panelWidth])
}
