// A bracket begins anew wherever one stands: a text of nothing but brackets is still read in one go.
const MENTION = /\[\[([^[\]]+)\]\]/g
const IMAGE = /!\[([^[\]]*)\]\([^)]*\)/g
const LINK = /\[([^[\]]+)\]\([^)]*\)/g
const CODE = /`([^`]*)`/g

const PAIRED_MARKS = [/(\*\*)/, /(__)/, /(\*)/, /(_)/, /(~~)/]

/** The plain words of a Markdown text within a line. */
export function stripInline(text: string): string {
  const codes: string[] = []
  const marked = withoutTargets(withoutTargets(text.replaceAll(MENTION, '$1'), IMAGE), LINK).replaceAll(
    CODE,
    (_, code: string) => {
      codes.push(code)
      return '`'
    },
  )
  const words = PAIRED_MARKS.reduce(withoutPairs, marked).replaceAll(/\s+/g, ' ')

  // Code says what it says, so it was kept away from the marks. A backtick that pairs with none is the last one.
  let next = 0
  return words.replaceAll('`', (lone) => codes[next++] ?? lone).trim()
}

/** Where no ")" follows no link can end, and looking for one from every "(" would take for ever. */
function withoutTargets(text: string, link: RegExp): string {
  const end = text.lastIndexOf(')') + 1
  return text.slice(0, end).replaceAll(link, '$1') + text.slice(end)
}

/** Takes a mark off where a pair of it stands around words of one line; each mark is looked at once. */
function withoutPairs(text: string, mark: RegExp): string {
  const parts = text.split(mark)
  let open: number | undefined
  for (let at = 1; at < parts.length; at += 2) {
    const before = parts[at - 1] ?? ''
    if (before.includes('\n')) open = undefined

    if (open === undefined) {
      if (!isInName(parts[at], /[\p{L}\p{N}]$/u, before)) open = at
    } else if (at > open + 2 || before !== '') {
      if (isInName(parts[at], /^[\p{L}\p{N}]/u, parts[at + 1] ?? '')) continue
      parts[open] = ''
      parts[at] = ''
      open = undefined
    }
  }
  return parts.join('')
}

/** An underscore with a letter on its outer side belongs to a name such as order_intake_v2. */
function isInName(mark: string | undefined, letter: RegExp, outside: string): boolean {
  return mark?.startsWith('_') === true && letter.test(outside)
}
