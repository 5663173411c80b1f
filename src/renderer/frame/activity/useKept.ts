import { useEffect, useState } from 'react'

import type { SourceActivity } from '#renderer/shell/sources/sourceProvider.ts'

export type ReadKept = () => Promise<readonly SourceActivity[] | undefined>

/** What the source keeps of a scope, read once for each reader. A log that does not read is as good as none. */
export function useKept(read: ReadKept | undefined): {
  readonly kept: readonly SourceActivity[] | undefined
  readonly asking: boolean
} {
  const [answer, setAnswer] = useState<{
    readonly of: ReadKept
    readonly kept?: readonly SourceActivity[] | undefined
  }>()
  useEffect(() => {
    if (!read) return undefined
    let isWanted = true
    const take = (kept?: readonly SourceActivity[]) => {
      if (isWanted) setAnswer({ of: read, kept })
    }
    read().then(take, () => take())
    return () => {
      isWanted = false
    }
  }, [read])

  const isAnswered = answer !== undefined && answer.of === read
  return { kept: isAnswered ? answer.kept : undefined, asking: read !== undefined && !isAnswered }
}
