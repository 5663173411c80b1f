import { type ReactNode, useMemo } from 'react'

import type { ImageEntry } from '#renderer/model/pictures/pictureEntry.ts'
import { imageNameKey } from '#renderer/model/pictures/pictureNames.ts'
import type { ImageRepository } from '#renderer/model/repositories/repositories.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'

import { pictureCache } from './pictureCache.ts'
import { PicturesContext } from './picturesContext.ts'

export interface PicturesProviderProps {
  source: Pick<ImageRepository, 'bytesAt'>
  /** The id of the scope. */
  scope: string
  path: string
  library: readonly ImageEntry[]
  /** A picture's bytes could not be read; its place says so itself. */
  onFailure: (cause: unknown) => void
  children: ReactNode
}

/** Gives the texts below it the pictures of one scope. */
export function PicturesProvider({
  source,
  scope,
  path,
  library,
  onFailure,
  children,
}: PicturesProviderProps) {
  const failed = useLatest(onFailure)
  const cache = useMemo(
    () =>
      pictureCache(
        // By their address, under which the bytes lie before the library that names them is written.
        async (contentAddress) => (await source.bytesAt(scope, contentAddress))?.bytes,
        (cause) => failed.current(cause),
      ),
    [source, scope, failed],
  )
  const entries = useMemo(() => new Map(library.map((entry) => [imageNameKey(entry.name), entry])), [library])
  const pictures = useMemo(() => ({ path, entries, cache }), [path, entries, cache])
  return <PicturesContext value={pictures}>{children}</PicturesContext>
}
