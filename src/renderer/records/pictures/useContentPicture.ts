import { useEffect, useState } from 'react'

import type { Rect } from '#renderer/geometry/rectangles.ts'
import { svgFrame } from '#renderer/model/drawings/svgFrame.ts'
import { mediaTypeOfBytes } from '#renderer/model/pictures/mediaTypeOfBytes.ts'
import type { PictureBytes } from '#renderer/model/repositories/repositories.ts'

import { pictureAddress, releasePictureAddress } from './pictureAddress.ts'

export interface ContentPicture {
  readonly url: string
  /** The part of its own plane that an SVG picture shows. */
  readonly frame?: Rect | undefined
  /** It has colours of its own for each of the two looks. */
  readonly adapts: boolean
}

const ADAPTS = /\blight-dark\(|prefers-color-scheme/

type BytesAt = (contentAddress: string) => Promise<PictureBytes | undefined>

/** The picture that is kept under a content address; nothing while it is on its way. */
export function useContentPicture(
  bytesAt: BytesAt | undefined,
  contentAddress: string | undefined,
): ContentPicture | 'absent' | undefined {
  const [shown, setShown] = useState<ContentPicture | 'absent'>()

  useEffect(() => {
    if (!bytesAt || contentAddress === undefined) return
    let isWanted = true
    let url: string | undefined
    const arrived = (bytes: PictureBytes | undefined) => {
      if (!isWanted) return
      if (!bytes) return setShown('absent')
      const picture = withKnownType(bytes)
      url = pictureAddress(picture)
      const svg = picture.mediaType === 'image/svg+xml' ? new TextDecoder().decode(picture.bytes) : ''
      setShown({ url, frame: svgFrame(svg), adapts: ADAPTS.test(svg) })
    }
    bytesAt(contentAddress).then(arrived, () => arrived(undefined))
    return () => {
      isWanted = false
      if (url !== undefined) releasePictureAddress(url)
      setShown(undefined)
    }
  }, [bytesAt, contentAddress])
  return shown
}

/** Some stores do not tell what they hold. */
function withKnownType({ mediaType, bytes }: PictureBytes): PictureBytes {
  const isTold = mediaType !== '' && mediaType !== 'application/octet-stream'
  return { mediaType: isTold ? mediaType : mediaTypeOfBytes(bytes), bytes }
}
