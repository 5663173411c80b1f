import './pictures.css'
import { useRef } from 'react'

import type { ImageEntry } from '#renderer/model/pictures/pictureEntry.ts'

import { usePicture } from './usePicture.ts'

/** A small picture beside its name. */
export function PictureThumbnail({ entry }: { entry: ImageEntry }) {
  const place = useRef<HTMLSpanElement>(null)
  const { address, failed } = usePicture(entry, place)
  return (
    <span ref={place} className="rec-thumbnail" data-picture={entry.name} data-failed={failed}>
      {address !== undefined && <img src={address} alt="" />}
    </span>
  )
}
