/**
 * JSON whose bytes depend on the content alone, so that a read and a write leave a file untouched.
 * It is written out by hand because an object cannot hold its keys in character order:
 * those that look like numbers always come first.
 */
export const stableJson = (value: unknown): string => `${written(value, '\n') ?? 'null'}\n`

/** The text of a value, or nothing where JSON has none for it; `line` begins each line inside it. */
function written(value: unknown, line: string): string | undefined {
  if (typeof value !== 'object' || value === null) return JSON.stringify(value)

  const inner = `${line}  `
  if (Array.isArray(value)) {
    const rows = Array.from(value, (one) => `${inner}${written(one, inner) ?? 'null'}`)
    return rows.length > 0 ? `[${rows.join(',')}${line}]` : '[]'
  }

  let fields = ''
  for (const key of Object.keys(value).toSorted()) {
    const text = written((value as { readonly [key: string]: unknown })[key], inner)
    if (text !== undefined) fields += `${fields && ','}${inner}${JSON.stringify(key)}: ${text}`
  }
  return fields === '' ? '{}' : `{${fields}${line}}`
}
