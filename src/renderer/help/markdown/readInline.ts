/**
 * Splits a line of text into a tree of runs: plain text, code, strong, emphasis and links.
 * readInline walks the text once and asks formAt at each position whether a form begins there;
 * labels and emphasised words are read again by readInline, which makes the nesting. Text that
 * matches no form is kept as plain text, so nothing typed wrongly raises an error.
 */
export type Inline = readonly Run[]

export type Run =
  | { readonly kind: 'text' | 'code'; readonly text: string }
  | { readonly kind: 'strong' | 'em'; readonly children: Inline }
  | { readonly kind: 'link'; readonly href: string; readonly children: Inline }

/** Each form a line may hold, tried in this order where it stands. */
const FORMS: readonly (readonly [RegExp, (...found: string[]) => Inline])[] = [
  [/`([^`]+)`/y, (text) => [{ kind: 'code', text }]],
  [/\*\*(.+?)\*\*/y, (text) => [{ kind: 'strong', children: readInline(text) }]],
  [/\*([^*\s][^*]*)\*/y, (text) => [{ kind: 'em', children: readInline(text) }]],
  [
    /\[([^\]]+)\]\(([^)\s]+)\)/y,
    (label, href) =>
      href.startsWith('https://') ? [{ kind: 'link', href, children: readInline(label) }] : readInline(label),
  ],
  [/<(https?:\/\/[^>\s]+)>/y, (href) => [{ kind: 'link', href, children: [{ kind: 'text', text: href }] }]],
]

/**
 * In "a **b *c*** d" the strong form matches 8 characters at position 2. So "a " is pushed first,
 * reading goes on at 10, and "* d" is left for the last call of endPlain.
 */
export function readInline(text: string): Inline {
  const runs: Run[] = []
  let plainFrom = 0
  let at = 0
  const endPlain = () => {
    if (at > plainFrom) runs.push({ kind: 'text', text: text.slice(plainFrom, at) })
  }
  while (at < text.length) {
    const found = formAt(text, at)
    if (found) {
      endPlain()
      runs.push(...found.runs)
      at += found.length
      plainFrom = at
    } else at++
  }
  endPlain()
  return runs
}

/**
 * The patterns are sticky and shared by nested calls, so lastIndex is set before each exec; a
 * match then counts only if it begins exactly at this position.
 */
function formAt(text: string, at: number): { runs: Inline; length: number } | undefined {
  for (const [form, runsOf] of FORMS) {
    form.lastIndex = at
    const found = form.exec(text)
    if (found) return { runs: runsOf(...found.slice(1)), length: found[0].length }
  }
  return undefined
}
