import { claimKey } from '../lists/ids.ts'

/** The path of the organisation itself, above every other scope. */
export const ROOT_SCOPE = ''

/** One segment of a scope path. */
export const KEY_RE = /^[a-z0-9-]+$/

/** The folders that a scope's own files take on disk. */
const RESERVED_SCOPE_NAMES = [
  'diagrams',
  'docs',
  'decisions',
  'transitions',
  'observations',
  'images',
  'logos',
]

/** Windows makes no folder of these names, and a folder of work is shared with it. */
const WINDOWS_DEVICES = [
  'con',
  'prn',
  'aux',
  'nul',
  ...['com', 'lpt'].flatMap((port) => Array.from({ length: 10 }, (_, number) => `${port}${number}`)),
]

export function isReservedScopeName(name: string): boolean {
  return RESERVED_SCOPE_NAMES.includes(name)
}

/** Whether a value may name a scope, wherever its path becomes a folder or an address. */
export function isSafeScopePath(value: unknown): value is string {
  if (typeof value !== 'string') return false

  const segments = scopeSegments(value)
  return (
    segments.join('/') === value && segments.every((name) => KEY_RE.test(name) && !isReservedScopeName(name))
  )
}

/** A folder on the way to a scope whose name keeps it from being opened, with a name that would do. */
export function misnamedFolder(path: string): { readonly folder: string; readonly name: string } | undefined {
  const folder = scopeSegments(path).find((name) => !KEY_RE.test(name))
  return folder === undefined ? undefined : { folder, name: scopePathFor(ROOT_SCOPE, folder) }
}

export function scopeSegments(path: string): string[] {
  return path.split('/').filter(Boolean)
}

/** The scope above; nothing above the organisation. */
export function parentScope(path: string): string | undefined {
  return ancestorScopes(path)[0]
}

/** The scopes above, the nearest first and the organisation last. */
export function ancestorScopes(path: string): string[] {
  const segments = scopeSegments(path)
  return segments.map((_, above) => segments.slice(0, segments.length - 1 - above).join('/'))
}

function joinScope(parent: string, segment: string): string {
  return [...scopeSegments(parent), segment].join('/')
}

export function joinScopePath(parent: string, relative: string): string {
  return [...scopeSegments(parent), ...scopeSegments(relative)].join('/')
}

/** Where a file of a scope lies in the folder of the organisation. */
export function scopeFilePath(scope: string, relative: string): string {
  return scope === ROOT_SCOPE ? relative : `${scope}/${relative}`
}

export function isWithinScope(path: string, outer: string): boolean {
  return outer === ROOT_SCOPE || path === outer || path.startsWith(`${outer}/`)
}

export function isScopeBelow(path: string, outer: string): boolean {
  return path !== outer && isWithinScope(path, outer)
}

export function isAbove(scope: string, path: string): boolean {
  return isScopeBelow(path, scope)
}

export function scopePathLabel(path: string): string {
  return scopeSegments(path).at(-1) ?? ''
}

/** The path of a new scope, given the segments that its siblings have taken. */
export function scopePathFor(parent: string, name: string, taken: Iterable<string> = []): string {
  return joinScope(parent, claimKey(name, new Set([...taken, ...RESERVED_SCOPE_NAMES, ...WINDOWS_DEVICES])))
}
