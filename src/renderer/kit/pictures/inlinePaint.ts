const PAINT = [
  'fill',
  'fill-opacity',
  'stroke',
  'stroke-width',
  'stroke-dasharray',
  'stroke-linecap',
  'stroke-linejoin',
  'stroke-opacity',
  'opacity',
  'visibility',
  'display',
  'marker-start',
  'marker-mid',
  'marker-end',
] as const

/**
 * The renderer copies no styles into drawings: without this their lines are missing. Writes the paint of all that is
 * inside one into its own style; the answer puts it back.
 */
export function inlinePaint(page: Element): () => void {
  // All are read before one is written, or each reading would lay out the page again.
  const painted = [...page.querySelectorAll<SVGElement>('svg *')].map((element) => {
    const computed = getComputedStyle(element)
    const paint = PAINT.map((name) => [name, computed.getPropertyValue(name)] as const)
    return { element, paint, before: element.getAttribute('style') }
  })
  for (const { element, paint } of painted) {
    for (const [name, value] of paint) if (value) element.style.setProperty(name, value)
  }
  return () => {
    for (const { element, before } of painted) {
      if (before === null) element.removeAttribute('style')
      else element.setAttribute('style', before)
    }
  }
}
