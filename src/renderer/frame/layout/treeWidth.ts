import { SCALE } from '#renderer/kit/theme/tokens.ts'

const TREE_MIN = 200
const TREE_MAX = 600
/** How much of the window the tree may take. */
const TREE_SHARE = 0.6

/** In pixels at the normal text size. */
const TREE_WIDTH = Number.parseFloat(SCALE['panel-w-tree']) * 16

/** The width of the docked tree, as dragged at the normal text size, in this window and at this text size. */
export function treeWidth(windowWidth: number, textSize: number, dragged = TREE_WIDTH) {
  const scale = textSize / 100
  const min = TREE_MIN * scale
  const max = Math.max(min, Math.min(TREE_MAX * scale, windowWidth * TREE_SHARE))
  const within = (width: number) => Math.round(Math.min(Math.max(width, min), max))
  return { min, max, value: within(dragged * scale), normal: within(TREE_WIDTH * scale) }
}
