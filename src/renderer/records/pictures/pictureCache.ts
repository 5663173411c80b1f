import type { ImageEntry } from '#renderer/model/pictures/pictureEntry.ts'
import type { PictureBytes } from '#renderer/model/repositories/repositories.ts'

import { pictureAddress, releasePictureAddress } from './pictureAddress.ts'

export type ShownPicture = Pick<ImageEntry, 'contentAddress' | 'mediaType'>

/** Told the picture's address, or nothing where its bytes could not be had. */
type Shown = (address: string | undefined) => void

export interface PictureCache {
  /** Whether the picture can be shown at once. */
  holds(picture: ShownPicture): boolean
  /** Shows the picture in one more place, until the answer is called. */
  show(picture: ShownPicture, shown: Shown): () => void
}

interface Held {
  readonly places: Set<Shown>
  picture?: PictureBytes
  /** While it is shown somewhere. */
  address?: string | undefined
}

/** How many pictures stay at hand that no place shows. */
export const PICTURES_KEPT = 48

/** Asks for each picture once, however many places show it. */
export function pictureCache(
  readBytes: (contentAddress: string) => Promise<Uint8Array | undefined>,
  onFailure: (cause: unknown) => void,
): PictureCache {
  /** The one that was used last stands last. */
  const held = new Map<string, Held>()

  function ask(key: string, { contentAddress, mediaType }: ShownPicture): Held {
    const asked: Held = { places: new Set() }
    held.set(key, asked)
    const arrived = (bytes: Uint8Array | undefined) => {
      if (bytes) asked.picture = { mediaType, bytes }
      // The next place asks again.
      else held.delete(key)
      for (const shown of asked.places) shown(addressOf(asked))
      trim()
    }
    readBytes(contentAddress).then(arrived, (cause: unknown) => {
      onFailure(cause)
      arrived(undefined)
    })
    return asked
  }

  function trim() {
    const unused = [...held].filter(([, { places, picture }]) => picture && places.size === 0)
    for (const [key] of unused.slice(0, Math.max(unused.length - PICTURES_KEPT, 0))) held.delete(key)
  }

  return {
    holds: (picture) => held.get(keyOf(picture))?.picture !== undefined,
    show(picture, shown) {
      const key = keyOf(picture)
      const one = held.get(key) ?? ask(key, picture)
      one.places.add(shown)
      if (one.picture) shown(addressOf(one))
      return () => {
        one.places.delete(shown)
        if (one.places.size > 0 || one.address === undefined) return
        releasePictureAddress(one.address)
        one.address = undefined
        held.delete(key)
        held.set(key, one)
        trim()
      }
    },
  }
}

const keyOf = ({ contentAddress, mediaType }: ShownPicture) => `${mediaType} ${contentAddress}`

function addressOf(held: Held): string | undefined {
  held.address ??= held.picture && pictureAddress(held.picture)
  return held.address
}
