/**
 * One text names each record on the page, also beside those of other scopes: "<scope>#<key>" below, the key alone in
 * the open scope. The key is the id of an observation or a cause, and bears a mark for the other kinds.
 */
export function nodeKey(key: string, scope?: string): string {
  return scope === undefined ? key : `${scope}#${key}`
}

export function pictureKey(here: string, scope: string, key: string): string {
  return nodeKey(key, scope === here ? undefined : scope)
}

export const solutionKey = (id: string) => `so:${id}`
export const experimentKey = (id: string) => `ex:${id}`

/** Without a scope the record is one of the open scope. */
export function splitKey(key: string): { readonly id: string; readonly scope?: string } {
  const at = key.lastIndexOf('#')
  return at < 0 ? { id: key } : { id: key.slice(at + 1), scope: key.slice(0, at) }
}

/** What other screens name a record by: its id in the open scope, and its key in another one. */
export function placeIdOf(key: string): string {
  return splitKey(key).scope === undefined ? key.replace(/^(?:so|ex):/, '') : key
}
