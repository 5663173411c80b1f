import type { ListedScopes } from '../repositories/readScopes.ts'
import { flattenScopes, isListed } from './scopeTree.ts'
import type { TreeIndex } from './treeIndex.ts'

/** The scopes of the listing that the index lacks, and those that it has in part only. */
export function scopesUnread(index: TreeIndex, listing: ListedScopes): readonly string[] {
  if (!isListed(listing)) return []
  const read = new Set(index.scopes())
  const listed = [...flattenScopes(listing).map(({ path }) => path), ...(listing.unreadable ?? [])]
  return [...new Set([...listed.filter((path) => !read.has(path)), ...index.unread()])]
}

export function indexWithUnread(index: TreeIndex, paths: readonly string[]): TreeIndex {
  return { ...index, unread: () => paths }
}
