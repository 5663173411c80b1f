/** A line of ".gitignore". */
export interface IgnorePattern {
  /** What names each segment of a path. */
  readonly parts: readonly string[]
  /** Names one place, counted from the root; any other pattern names a file or folder wherever it lies. */
  readonly isAnchored: boolean
  readonly isForFolders: boolean
}

/** Lines that take back another, or ask for more than "*" and "?", name nothing: what is in doubt is kept. */
export function ignorePatterns(text: string): readonly IgnorePattern[] {
  return text.split(/\r?\n/).flatMap((line) => {
    const written = line.trimEnd()
    if (/^[#!]|\*\*|[\\[]/.test(written)) return []
    const isForFolders = written.endsWith('/')
    const place = isForFolders ? written.slice(0, -1) : written
    const parts = place.replace(/^\//, '').split('/')
    return parts.includes('') ? [] : [{ parts, isAnchored: place.includes('/'), isForFolders }]
  })
}

export function isIgnored(patterns: readonly IgnorePattern[], path: string, isFolder: boolean): boolean {
  const segments = path.split('/')
  return patterns.some(({ parts, isAnchored, isForFolders }) => {
    if (isForFolders && !isFolder) return false
    if (!isAnchored) return isNamedBy(parts[0]!, segments.at(-1)!)
    return parts.length === segments.length && parts.every((part, at) => isNamedBy(part, segments[at]!))
  })
}

/** No regular expression: the file may come from anybody, and one with many stars would hold the page for minutes. */
function isNamedBy(pattern: string, name: string): boolean {
  const [wanted, found] = [Array.from(pattern), Array.from(name)]
  let at = 0
  let star: { readonly after: number; taken: number } | undefined
  for (let next = 0; next < found.length;) {
    if (wanted[at] === '*') {
      star = { after: ++at, taken: next }
    } else if (at < wanted.length && (wanted[at] === '?' || wanted[at] === found[next])) {
      at++
      next++
    } else if (star) {
      at = star.after
      next = ++star.taken
    } else {
      return false
    }
  }
  return wanted.slice(at).every((character) => character === '*')
}
