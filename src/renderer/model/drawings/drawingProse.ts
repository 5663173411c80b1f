import { labelText } from './labelText.ts'
import { cellsIn } from './readDrawing.ts'
import { endOfTag } from './readXml.ts'

/** The words of a drawing, for search and reading: a label a line. */
export function drawingProse(xml: string): string {
  return cellsIn(xml)
    .map(({ label, html }) => labelText(label, html))
    .filter(Boolean)
    .join('\n')
}

export function pageCount(xml: string): number {
  return Math.max(xml.match(/<diagram\b/gi)?.length ?? 0, 1)
}

/** Whether the first page is packed, so that neither people nor our readers can read it. */
export function isCompressedDrawing(xml: string): boolean {
  const page = firstPageOf(xml)
  return page.trim() !== '' && !/<mxGraphModel\b/i.test(page)
}

function firstPageOf(xml: string): string {
  const start = xml.search(/<diagram\b/i)
  const end = start < 0 ? undefined : endOfTag(xml, start)
  if (end === undefined || xml[end - 1] === '/') return ''

  const rest = xml.slice(end + 1)
  return rest.slice(0, Math.max(rest.search(/<\/diagram\s*>/i), 0))
}
