/** What the parts of a drawn poster are marked with, for clicks, gestures, the camera and the print to find them. */
export type PosterMark =
  /** A block, by the id of its area or journey, or the stakeholders. */
  | 'data-block'
  /** An area or a grouping into which a tile can be dropped. */
  | 'data-drop'
  /** Every press that names an element. */
  | 'data-element-id'
  /** A free note or picture. */
  | 'data-item-id'
  /** The label of a tile with who answers for it. */
  | 'data-tile-label'

/** A press that adds or takes off. Clicks and gestures leave it to itself, pictures and prints leave it out. */
export const ADD_MARK = 'data-sheet-add'
/** The corner by which a block or a free item is resized. */
export const RESIZE_MARK = 'data-resize'

/**
 * All that bears a mark with one of these ids, as it is drawn. Ids come from files and from other people, so they are
 * compared and never written into a selector.
 */
export function allMarked(
  within: ParentNode,
  mark: PosterMark,
  ids: { has(id: string): boolean },
): readonly HTMLElement[] {
  return [...within.querySelectorAll<HTMLElement>(`[${mark}]`)].filter((node) =>
    ids.has(node.getAttribute(mark) ?? ''),
  )
}

export function firstMarked(within: ParentNode, mark: PosterMark, id: string): HTMLElement | undefined {
  return allMarked(within, mark, new Set([id]))[0]
}

/** The nearest thing with the mark around what was pressed, itself included. */
export function markedAround(
  pressed: Element,
  mark: PosterMark,
): { readonly id: string; readonly node: HTMLElement } | undefined {
  const node = pressed.closest<HTMLElement>(`[${mark}]`)
  return node ? { id: node.getAttribute(mark) ?? '', node } : undefined
}
