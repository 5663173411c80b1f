/** On a server the revision of a scope is the number of its last step; nothing where it is not. */
export function seqOfRevision(revision: string): number | undefined {
  return /^(0|[1-9]\d{0,15})$/.test(revision) ? Number(revision) : undefined
}
