export const SCOPE_KINDS = ['organisation', 'domain', 'programme', 'team', 'landscape', 'topic'] as const

export type ScopeKind = (typeof SCOPE_KINDS)[number]

export function isScopeKind(value: unknown): value is ScopeKind {
  return SCOPE_KINDS.some((kind) => kind === value)
}
