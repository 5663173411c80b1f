import { ancestorScopes } from '#renderer/model/kinds/scopePaths.ts'
import type { ScopeSummary } from '#renderer/model/scopes/scopeSummary.ts'

/** Keeps the scope that a field holds among its options, next to the nearest scope above it. */
export function withValue(options: readonly ScopeSummary[], value: string): readonly ScopeSummary[] {
  if (options.some(({ path }) => path === value)) return options

  const above = ancestorScopes(value)
    .map((ancestor) => options.findIndex(({ path }) => path === ancestor))
    .find((index) => index >= 0)
  return options.toSpliced((above ?? -1) + 1, 0, { path: value, name: '', diagrams: 0, children: [] })
}
