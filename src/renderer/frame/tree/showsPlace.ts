import type { PlaceEntry } from '#renderer/shell/places/placeTables.ts'

/** Whether the person is at the place while that page is up. */
export function showsPlace({ page, also = [] }: PlaceEntry, up: string | undefined): boolean {
  return up !== undefined && [page, ...also].includes(up)
}
