import './posterPaper.css'
import { captureSheet, type PagePicture } from '#renderer/kit/pictures/captureSheet.ts'
import { type Paper, type PrintDress, type PrintedPage, printPage } from '#renderer/kit/pictures/printPage.ts'

import { ADD_MARK, RESIZE_MARK } from '../posterMarks.ts'
import type { PosterHandle } from '../posterTypes.ts'
import { markTiles } from '../tileMarks.ts'

/** A name that is cut lacks at least half a line. */
const CUT_PX = 7

/** Whatever ends in an ellipsis where it has no room. */
const NAMES = `.poster-tile__name, .poster-step__name, .poster-party__name,
  :is(.poster-block__title, .poster-group > h3, .poster-parties > h2, .poster-band__phases) > [data-element-id]`

/** What is only there to press, or shows from nearer by. Each part left out also saves time. */
const NOT_PRINTED = `[${ADD_MARK}], [${RESIZE_MARK}], .poster-adds, .poster-parties__add, .poster-tile__near,
  .poster-band__lane[data-to-fill]`

export interface PosterDress extends PrintDress {
  /** Each with the value of the lens that it explains. */
  readonly key?: readonly { readonly label: string; readonly swatch?: string; readonly value: string }[]
}

/** Lays a copy of the poster out on paper, as it is read from near by. */
export function posterCopy(handle: PosterHandle | null, paper: Paper, dress?: PosterDress): PrintedPage {
  const page = handle?.page()
  if (!page) throw new Error('SheetPoster: the page is not on screen')
  const copied = printPage(page.node, page, paper, dress)
  const stage = copied.node.querySelector<HTMLElement>('.poster')!
  stage.dataset['distance'] = 'reading'
  stage.dataset['labels'] = 'words'
  stage.style.setProperty('--canvas-zoom', '1')
  markTiles(stage, {})
  for (const part of stage.querySelectorAll(NOT_PRINTED)) part.remove()
  if (dress?.key) markKey(copied.node, dress.key)
  return copied
}

/** The key has the marks of the tiles, for those who print or see no colours. */
function markKey(page: HTMLElement, key: PosterDress['key'] & object): void {
  const tiles = [...page.querySelectorAll<HTMLElement>('.poster-tile')]
  page.querySelectorAll('.print-page__key i').forEach((sample, at) => {
    const tile = tiles.find(({ dataset }) => dataset['value'] === key[at]?.value)
    const mark = tile?.querySelector('.poster-tile__mark > *')
    if (mark) sample.append(mark.cloneNode(true))
  })
}

/** The ids of what has a name that does not fit on this paper, as it is drawn. */
export function cutNames(handle: PosterHandle | null, paper: Paper): readonly string[] {
  if (!handle?.page()) return []
  const copied = posterCopy(handle, paper)
  const cut = [...copied.node.querySelectorAll<HTMLElement>(NAMES)].filter(
    ({ scrollHeight, clientHeight, scrollWidth, clientWidth }) =>
      scrollHeight - clientHeight >= CUT_PX || scrollWidth - clientWidth > 1,
  )
  copied.release()
  return cut.map((name) => name.closest<HTMLElement>('[data-element-id]')?.dataset['elementId'] ?? '')
}

/** A picture of the poster on paper. */
export async function posterShot(
  handle: PosterHandle | null,
  paper: Paper,
  maxPixels: number,
  dress?: PosterDress,
): Promise<PagePicture> {
  const { node, release } = posterCopy(handle, paper, dress)
  node.dataset['capturing'] = ''
  try {
    // What the paper scrolls is no measure: it counts the copy at the size from which that was scaled.
    const size = { width: node.clientWidth, height: node.clientHeight }
    return await captureSheet(node, { maxPixels, background: '#fff', size })
  } finally {
    release()
  }
}
