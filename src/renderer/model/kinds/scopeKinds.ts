/*
 * Derives the scope kind type and its runtime check from one list.
 */
import { SCOPE_KINDS } from '#shared/vocabulary.ts'

export type ScopeKind = (typeof SCOPE_KINDS)[number]

export function isScopeKind(value: unknown): value is ScopeKind {
  return SCOPE_KINDS.some((kind) => kind === value)
}
