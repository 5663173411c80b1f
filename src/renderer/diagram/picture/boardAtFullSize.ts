import { atFullSize } from '../canvas/atFullSize.ts'
import { labelsAtFullSize } from './labelsAtFullSize.ts'

/** What is on a board only to edit it. */
const EDITOR_CHROME = [
  'react-flow__edgeupdater',
  'react-flow__handle',
  'react-flow__resize-control',
  'react-flow__nodesselection',
  'react-flow__selection',
  'kit-card__nub',
  'kit-line__hit',
]

/** Draws a board as it is read at its own size, with its labels beside their lines; the answer undoes that. */
export function boardAtFullSize(layer: HTMLElement): () => void {
  const undoFullSize = atFullSize(layer)
  const undoLabels = labelsAtFullSize(layer)
  return () => {
    undoLabels()
    undoFullSize()
  }
}

export function isEditorChrome(part: Element): boolean {
  return EDITOR_CHROME.some((name) => part.classList.contains(name))
}
