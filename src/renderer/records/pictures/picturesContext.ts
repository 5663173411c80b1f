import { createContext, use } from 'react'

import type { ImageEntry } from '#renderer/model/pictures/pictureEntry.ts'
import { imageNameKey } from '#renderer/model/pictures/pictureNames.ts'

import { type PictureCache, pictureCache } from './pictureCache.ts'

/** The pictures that the texts on a screen can name. */
export interface Pictures {
  /** Where the scope stands whose library it is. */
  readonly path: string
  readonly entries: ReadonlyMap<string, ImageEntry>
  readonly cache: PictureCache
}

export const PicturesContext = createContext<Pictures>({
  path: '',
  entries: new Map(),
  cache: pictureCache(
    async () => undefined,
    () => {},
  ),
})

/** The address of the scope that keeps what its texts take in. */
export function usePictureScope(): string {
  return use(PicturesContext).path
}

export function usePictureEntry(name: string): ImageEntry | undefined {
  return use(PicturesContext).entries.get(imageNameKey(name))
}

export function usePictureByAddress(contentAddress: string): ImageEntry | undefined {
  const { entries } = use(PicturesContext)
  return [...entries.values()].find((entry) => entry.contentAddress === contentAddress)
}
