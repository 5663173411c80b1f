import type { DrawingArea } from './readDrawing.ts'
import { attributes, tagsIn } from './readXml.ts'

/** The part of its own plane that an SVG picture shows; nothing where it does not tell. */
export function svgFrame(svg: string): DrawingArea | undefined {
  const [x = NaN, y = NaN, width = NaN, height = NaN] = viewBoxOf(svg)
    .trim()
    .split(/[\s,]+/)
    .map(Number)
  const isReadable = [x, y, width, height].every(Number.isFinite) && width > 0 && height > 0
  return isReadable ? { x, y, width, height } : undefined
}

function viewBoxOf(svg: string): string {
  for (const { name, raw, closes } of tagsIn(svg)) {
    if (closes || name.toLowerCase() !== 'svg') continue
    const said = [...attributes(raw)].find(([attribute]) => attribute.toLowerCase() === 'viewbox')
    return said?.[1] ?? ''
  }
  return ''
}
