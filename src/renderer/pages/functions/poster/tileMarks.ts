import { allMarked, firstMarked } from './posterMarks.ts'

/** What is pointed out on a drawn poster. */
export interface PosterMarks {
  readonly selectedId?: string | undefined
  /** The one value of the lens that is looked at; tiles with another step back. */
  readonly only?: string | undefined
  /** What was found; tiles without step back. */
  readonly lit?: ReadonlySet<string> | undefined
  readonly picked?: ReadonlySet<string> | undefined
}

/** Marks what is drawn in place, since drawing hundreds of tiles again for a press would be felt. */
export function markTiles(stage: HTMLElement, { selectedId, only, lit, picked }: PosterMarks): void {
  const current = selectedId === undefined ? undefined : firstMarked(stage, 'data-element-id', selectedId)
  const every = { has: () => true }
  for (const press of allMarked(stage, 'data-element-id', every)) {
    const id = press.dataset['elementId'] ?? ''
    const isTile = press.classList.contains('poster-tile')
    if (press === current) press.setAttribute('aria-current', 'true')
    else press.removeAttribute('aria-current')
    press.toggleAttribute('data-hit', lit?.has(id) ?? false)
    press.toggleAttribute('data-quiet', isTile && only !== undefined && press.dataset['value'] !== only)
    press.toggleAttribute('data-picked', isTile && (picked?.has(id) ?? false))
  }
  for (const item of allMarked(stage, 'data-item-id', every)) {
    item.toggleAttribute('data-hit', lit?.has(item.dataset['itemId'] ?? '') ?? false)
  }
  stage.toggleAttribute('data-finding', lit !== undefined)
}
