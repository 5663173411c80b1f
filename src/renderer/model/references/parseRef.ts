import type { PrincipleReference } from '../kinds/principle.ts'
import { ROOT_SCOPE } from '../kinds/scopePaths.ts'

/** The kinds of record that a fenced block can draw. */
const REF_KINDS = ['principle', 'evaluation', 'decision', 'observation'] as const

export type RefKind = (typeof REF_KINDS)[number]

/**
 * What a block says beside its record: an aspect of the principle; whose evaluation it is, as of which revision, and its
 * print then.
 */
type RefField = RefKind | 'aspect' | 'scope' | 'at' | 'print'

/** Fields as somebody wrote them; keys that mean nothing here are kept too. */
export type RefFields = ReadonlyMap<string, string>

/** The fields of a “ref” block, given what stands between its fences. */
export function parseRef(code: string): RefFields {
  const fields = new Map<string, string>()
  for (const line of code.split('\n')) {
    const colon = line.indexOf(':')
    const key = line.slice(0, Math.max(colon, 0)).trim()
    const value = line.slice(colon + 1).trim()
    if (key !== '' && value !== '' && !fields.has(key)) fields.set(key, value)
  }
  return fields
}

export function refKindOf(fields: RefFields): RefKind | undefined {
  return REF_KINDS.find((kind) => fields.has(kind))
}

/** The block that refers to a record, in Markdown. */
export function refBlock(fields: { readonly [field in RefField]?: string | undefined }): string {
  const lines = Object.entries(fields).flatMap(([key, value]) =>
    value === undefined ? [] : [`${key}: ${value.replaceAll(/\s+/g, ' ')}`],
  )
  return ['```ref', ...lines, '```'].join('\n')
}

export function principleRef({ scope, id }: PrincipleReference): string {
  return `${scope}#${id}`
}

export function principleFromRef(said: string): PrincipleReference | undefined {
  const at = said.indexOf('#')
  return at < 0 ? undefined : { scope: said.slice(0, at), id: said.slice(at + 1) }
}

/** The path of the organisation is empty, and a field without a value is none. */
const ORGANISATION = '-'

export function scopeRef(path: string): string {
  return path === ROOT_SCOPE ? ORGANISATION : path
}

export function scopeFromRef(said: string): string {
  return said === ORGANISATION ? ROOT_SCOPE : said
}
