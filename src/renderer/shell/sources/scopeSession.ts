/** The open scope, as the source that keeps it sees it. */
export interface ScopeSession {
  /** Its address. */
  readonly scope: string
  /** The revision at which it was opened. */
  readonly openedFrom?: string
  /** Writes what is not yet written. */
  flush(): Promise<void>
}
