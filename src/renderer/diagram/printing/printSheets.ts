import './printSheets.css'
import { type Rect, rectsIntersect } from '#renderer/geometry/rectangles.ts'
import { ownMarkers } from '#renderer/kit/pictures/ownMarkers.ts'

import { type BoardAtFullSize, isEditorChrome } from '../picture/boardAtFullSize.ts'
import type { Legend } from '../picture/legend.ts'
import { printedKey } from './printedKey.ts'
import { PRINT_MARGIN, PRINT_SHEET, type PrintLayout } from './printLayout.ts'

const PAGE_RULE = '@page { size: landscape; margin: 8mm; }'

/** Lays copies of a board out on sheets, which print in place of the window until they are released. */
export function printSheets(
  board: HTMLElement,
  { places, dress }: BoardAtFullSize,
  { parts, zoom, keyApart }: PrintLayout,
  { colours, note }: { readonly colours: Legend['colours']; readonly note: string },
): () => void {
  const rule = document.createElement('style')
  rule.textContent = PAGE_RULE
  const sheets = document.createElement('section')
  sheets.className = 'bk-print-sheets'
  sheets.setAttribute('aria-hidden', 'true')
  sheets.append(
    ...parts.map((part, at) => {
      const isElsewhere = (item: Element) => {
        const place = places.get(item)
        return place !== undefined && !rectsIntersect(place, part)
      }
      return sheetOf(drawing(board, dress, isElsewhere), part, zoom, `bk-print-${at}-`)
    }),
  )
  const foot = document.createElement('footer')
  foot.className = 'bk-print-sheet__foot'
  if (colours && !keyApart) foot.append(printedKey(colours))
  if (note) {
    const line = document.createElement('p')
    line.className = 'bk-print-sheet__note'
    line.textContent = note
    foot.append(line)
  }
  sheets.firstElementChild?.append(foot)
  if (colours && keyApart) sheets.append(printedKey(colours))
  document.head.append(rule)
  document.body.append(sheets)
  return () => {
    sheets.remove()
    rule.remove()
  }
}

/** Shows the part of a drawn board from its corner on. */
function sheetOf(board: Element, part: Rect, zoom: number, prefix: string): HTMLElement {
  const sheet = document.createElement('section')
  sheet.className = 'bk-print-sheet'
  sheet.style.width = `${PRINT_SHEET.width}px`
  sheet.style.height = `${PRINT_SHEET.height}px`
  const clip = document.createElement('div')
  clip.className = 'bk-print-sheet__clip'
  clip.style.inset = `${PRINT_MARGIN}px auto auto ${PRINT_MARGIN}px`
  clip.style.width = `${Math.ceil(part.width * zoom)}px`
  clip.style.height = `${Math.ceil(part.height * zoom)}px`
  board.querySelector<HTMLElement>(LAYER)!.style.transform =
    `translate(${-part.x * zoom}px, ${-part.y * zoom}px) scale(${zoom})`
  ownMarkers(board, prefix)
  clip.append(board)
  sheet.append(clip)
  return sheet
}

const LAYER = '.react-flow__viewport'

const NOT_PRINTED = ['data-guide', 'data-selected', 'data-testid', 'data-unframed']

/** A copy of the board without what is there only to edit it, and without what its sheet does not show. */
function drawing(
  board: Element,
  dress: BoardAtFullSize['dress'],
  isElsewhere: (item: Element) => boolean,
): HTMLElement {
  const isLeftOut = (part: Element) =>
    isEditorChrome(part) || part.matches('[data-canvas-float], .react-flow__background') || isElsewhere(part)
  const copyOf = (part: Element): Element => {
    const copy = part.cloneNode() as HTMLElement
    dress(copy, part)
    for (const name of NOT_PRINTED) copy.removeAttribute(name)
    copy.classList.remove('selected')
    for (const child of part.childNodes) {
      if (!(child instanceof Element)) copy.append(child.cloneNode())
      else if (!isLeftOut(child)) copy.append(copyOf(child))
    }
    return copy
  }
  const copy = board.cloneNode() as HTMLElement
  dress(copy, board)
  copy.removeAttribute('data-unframed')
  copy.append(copyOf(board.querySelector('.react-flow')!))
  return copy
}
