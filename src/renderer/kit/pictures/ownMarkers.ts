const PLACES = ['marker-start', 'marker-mid', 'marker-end']
const REFERENCE = /^url\(\s*(['"]?)#(.*)\1\s*\)$/s

/** Lets the lines of a copy keep their arrowheads when what it was copied from is hidden. */
export function ownMarkers(copy: Element, prefix: string): void {
  const renamed = new Map<string, string>()
  for (const marker of copy.querySelectorAll('marker[id]')) {
    renamed.set(marker.id, prefix + marker.id)
    renamed.set(CSS.escape(marker.id), prefix + marker.id)
    marker.id = prefix + marker.id
  }
  if (renamed.size === 0) return

  for (const place of PLACES) {
    for (const line of copy.querySelectorAll(`[${place}]`)) {
      const [, , id = ''] = REFERENCE.exec(line.getAttribute(place) ?? '') ?? []
      const own = renamed.get(id)
      if (own !== undefined) line.setAttribute(place, `url('#${CSS.escape(own)}')`)
    }
  }
}
