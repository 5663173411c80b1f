import type { FocusEvent } from 'react'

/** Names, on a floating surface, the id of the control that opened it. */
export const SURFACE_OWNER = 'data-surface-owner'

/** Marks a surface's paper, so that focus moving into it does not count as leaving the control with this id. */
export function ownedBy(id: string | undefined): { [SURFACE_OWNER]?: string } {
  return id ? { [SURFACE_OWNER]: id } : {}
}

/** Whether the focus really leaves the element that handles this blur, and not only for a surface opened from inside it. */
export function focusLeaves({
  currentTarget,
  relatedTarget,
}: Pick<FocusEvent, 'currentTarget' | 'relatedTarget'>): boolean {
  let at = relatedTarget instanceof Element ? relatedTarget : null
  while (at && !currentTarget.contains(at)) at = surfaceOpener(at)
  return at === null
}

function surfaceOpener(inside: Element): Element | null {
  const id = inside.closest(`[${SURFACE_OWNER}]`)?.getAttribute(SURFACE_OWNER)
  return id ? document.getElementById(id) : null
}
