import './printSheets.css'
import type { Rect } from '#renderer/geometry/rectangles.ts'
import { ownMarkers } from '#renderer/kit/pictures/ownMarkers.ts'

import { isEditorChrome } from '../picture/boardAtFullSize.ts'
import { PRINT_MARGIN, PRINT_SHEET, type PrintLayout } from './printLayout.ts'

const PAGE_RULE = '@page { size: landscape; margin: 8mm; }'

/** Lays copies of a board out on sheets, which print in place of the window until they are released. */
export function printSheets(board: HTMLElement, { parts, zoom }: PrintLayout, note?: string): () => void {
  const rule = document.createElement('style')
  rule.textContent = PAGE_RULE
  const sheets = document.createElement('section')
  sheets.className = 'bk-print-sheets'
  sheets.setAttribute('aria-hidden', 'true')
  sheets.append(...parts.map((part, at) => sheetOf(board, part, zoom, `bk-print-${at}-`)))
  if (note !== undefined) {
    const line = document.createElement('p')
    line.className = 'bk-print-sheet__note'
    line.textContent = note
    sheets.firstElementChild?.append(line)
  }
  document.head.append(rule)
  document.body.append(sheets)
  return () => {
    sheets.remove()
    rule.remove()
  }
}

function sheetOf(board: HTMLElement, part: Rect, zoom: number, prefix: string): HTMLElement {
  const sheet = document.createElement('section')
  sheet.className = 'bk-print-sheet'
  sheet.style.width = `${PRINT_SHEET.width}px`
  sheet.style.height = `${PRINT_SHEET.height}px`
  const clip = document.createElement('div')
  clip.className = 'bk-print-sheet__clip'
  clip.style.inset = `${PRINT_MARGIN}px auto auto ${PRINT_MARGIN}px`
  clip.style.width = `${Math.ceil(part.width * zoom)}px`
  clip.style.height = `${Math.ceil(part.height * zoom)}px`
  clip.append(drawing(board, part, zoom, prefix))
  sheet.append(clip)
  return sheet
}

/** A copy of the board that shows the part from its corner on, without what is there only to edit it. */
function drawing(board: HTMLElement, { x, y }: Rect, zoom: number, prefix: string): Node {
  const copy = board.cloneNode(true) as HTMLElement
  copy.removeAttribute('data-unframed')
  copy.replaceChildren(copy.querySelector('.react-flow')!)
  for (const part of copy.querySelectorAll('*')) {
    if (isEditorChrome(part) || part.matches('[data-canvas-float], .react-flow__background')) part.remove()
    part.removeAttribute('data-guide')
    part.removeAttribute('data-testid')
  }
  copy.querySelector<HTMLElement>('.react-flow__viewport')!.style.transform =
    `translate(${-x * zoom}px, ${-y * zoom}px) scale(${zoom})`
  ownMarkers(copy, prefix)
  return copy
}
