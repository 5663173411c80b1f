import { type KeptCopy, keptCopy } from './keptCopy.ts'

/** One opening of a server, and the copy that it shares with all others of this page. */
export interface OpenedCopy extends Pick<KeptCopy, 'connected'> {
  readonly kept: KeptCopy
  /** Only the newest opening of a server speaks for its connection. */
  newest(): boolean
}

const COPIES = new Map<string, { readonly kept: KeptCopy; newest?: object }>()

export function pageCopyFor(origin: string): OpenedCopy {
  const copy = COPIES.get(origin) ?? { kept: keptCopy() }
  COPIES.set(origin, copy)
  const opening = {}
  copy.newest = opening
  copy.kept.connected(false)
  const newest = () => copy.newest === opening
  return {
    kept: copy.kept,
    newest,
    connected: (isUp, scopes) => newest() && copy.kept.connected(isUp, scopes),
  }
}
