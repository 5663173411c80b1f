/** The signs with which people begin the entries of a list. */
const BULLET = /^(?:[-*•‣◦]|\d+[.)])(?=\s|$)/

interface ListedCapability {
  readonly text: string
  readonly must: boolean
}

/** Reads a pasted list, a capability on each line; a “!” before or after one makes it a must. */
export function capabilitiesFrom(pasted: string, existing: readonly string[]): ListedCapability[] {
  const known = new Set(existing.map((text) => text.trim().toLowerCase()))
  return pasted.split(/\r?\n/).flatMap((line) => {
    const said = line.trim().replace(BULLET, '').trim()
    const first = said.startsWith('!') ? said.slice(1).trim() : said
    const text = first.endsWith('!') ? first.slice(0, -1).trim() : first
    if (text === '' || known.has(text.toLowerCase())) return []
    known.add(text.toLowerCase())
    return [{ text, must: text !== said }]
  })
}
