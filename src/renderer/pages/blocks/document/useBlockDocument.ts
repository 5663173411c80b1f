import { useCallback, useEffect, useState } from 'react'

import { useBlocks } from '#renderer/records/buildingBlocks/blocksContext.ts'
import type { BlockDocument } from '#renderer/records/buildingBlocks/blockWrites.ts'

/** The text of a block, read again after each change to the organisation; `wrote` shows a new one until then. */
export function useBlockDocument(id: string): {
  readonly document: BlockDocument | undefined
  wrote(text: string): void
} {
  const access = useBlocks()
  const [read, take] = useState<{ readonly of: string; readonly document: BlockDocument }>()
  useEffect(() => {
    let isWanted = true
    void access.document(id).then((document) => isWanted && document && take({ of: id, document }))
    return () => {
      isWanted = false
    }
  }, [access, id])
  const wrote = useCallback(
    (text: string) => take((now) => now && { ...now, document: { ...now.document, text } }),
    [],
  )
  return { document: read?.of === id ? read.document : undefined, wrote }
}
