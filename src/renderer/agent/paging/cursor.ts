import { isPlainRecord } from '#renderer/model/lists/plainData.ts'

const FORM = 'p1'

/** Where a page begins. It carries all there is to know, so that nothing is held for an agent that never comes back. */
export interface Cursor {
  /** The index of the page's first row. */
  readonly at: number
  /** Of the list that the page before was cut from. */
  readonly list: string
  /** Of the arguments that asked for it. */
  readonly question: string
  /** By the last row handed out the next is found when the list has changed. */
  readonly last?: string | undefined
}

export function cursorText({ at, list, question, last }: Cursor): string {
  const parts = [FORM, at, list, question]
  return (last === undefined ? parts : [...parts, encodeURIComponent(last)]).join('.')
}

/** Nothing for a text that no answer gave. */
export function cursorOf(text: string): Cursor | undefined {
  const [form, at = '', list, question, ...last] = text.split('.')
  if (form !== FORM || !/^\d+$/.test(at) || !list || !question) return undefined
  try {
    return {
      at: Number(at),
      list,
      question,
      ...(last.length > 0 && { last: decodeURIComponent(last.join('.')) }),
    }
  } catch {
    return undefined
  }
}

/** By these a row is known again: the first words that tell one row of a list from another. */
const KEY_FIELDS = ['scope', 'path', 'id', 'key', 'file', 'at'] as const

export function keyOf(row: unknown): string | undefined {
  if (typeof row === 'string') return row
  if (!isPlainRecord(row)) return undefined
  const named = KEY_FIELDS.filter((field) => ['string', 'number'].includes(typeof row[field]))
  return named.some((field) => field !== 'scope')
    ? named.map((field) => String(row[field])).join('\0')
    : undefined
}

/** The text of a value, whatever the order in which its fields were written. */
export function stable(value: unknown): string {
  if (Array.isArray(value)) return `[${value.map(stable).join(',')}]`
  if (!isPlainRecord(value)) return JSON.stringify(value) ?? 'null'
  const fields = Object.keys(value)
    .filter((field) => value[field] !== undefined)
    .toSorted()
  return `{${fields.map((field) => `${JSON.stringify(field)}:${stable(value[field])}`).join(',')}}`
}

/** Short, and the same wherever it is worked out: FNV-1a over the text's code units. */
export function fingerprint(text: string): string {
  let hash = 2166136261
  for (let at = 0; at < text.length; at += 1) hash = Math.imul(hash ^ text.charCodeAt(at), 16777619)
  return (hash >>> 0).toString(16).padStart(8, '0')
}
