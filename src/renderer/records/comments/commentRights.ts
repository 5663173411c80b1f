import type { ProviderParts } from '#renderer/shell/sources/providerParts.ts'

export interface CommentRights {
  /** The path of the open scope. */
  readonly scope: string
  /** Every part of the scope was read. */
  readonly isWhole: boolean
  /** What the source says of its readers. */
  readonly rights: ProviderParts['comments']
}

/** Whether somebody who may only read the scope may comment on its records. */
export function readersMayComment({ scope, isWhole, rights }: CommentRights): boolean {
  return isWhole && rights?.mayComment(scope) === true
}
