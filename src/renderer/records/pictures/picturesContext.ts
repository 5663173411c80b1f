import { createContext, use } from 'react'

import type { ImageEntry } from '#renderer/model/pictures/pictureEntry.ts'
import { imageNameKey } from '#renderer/model/pictures/pictureNames.ts'

import { type PictureCache, pictureCache } from './pictureCache.ts'

/** The pictures that the texts on a screen can name. */
export interface Pictures {
  /** The id of the scope whose library it is. */
  readonly scope: string
  readonly entries: ReadonlyMap<string, ImageEntry>
  readonly cache: PictureCache
}

export const PicturesContext = createContext<Pictures>({
  scope: '',
  entries: new Map(),
  cache: pictureCache(
    async () => undefined,
    () => {},
  ),
})

export function usePictureScope(): string {
  return use(PicturesContext).scope
}

export function usePictureEntry(name: string): ImageEntry | undefined {
  return use(PicturesContext).entries.get(imageNameKey(name))
}

export function usePictureByAddress(contentAddress: string): ImageEntry | undefined {
  const { entries } = use(PicturesContext)
  return [...entries.values()].find((entry) => entry.contentAddress === contentAddress)
}
