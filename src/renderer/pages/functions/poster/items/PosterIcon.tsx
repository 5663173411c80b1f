import './items.css'
import { iconSize } from '#renderer/kit/icons/icon.tsx'
import { usePictureByAddress } from '#renderer/records/pictures/picturesContext.ts'
import { PictureThumbnail } from '#renderer/records/pictures/PictureThumbnail.tsx'

import { POSTER_ICONS } from './iconCatalogue.ts'

interface PosterIconProps {
  /** The name of a line icon, or the content address of a picture of the scope. */
  readonly icon: string
  readonly size: number
  /** A logo beside a name has a wide frame. */
  readonly wide?: boolean
}

export function PosterIcon({ icon, size, wide }: PosterIconProps) {
  const picture = usePictureByAddress(icon)
  const path = POSTER_ICONS.get(icon)
  if (picture) {
    return (
      <span className="poster-logo" data-wide={wide}>
        <PictureThumbnail entry={picture} />
      </span>
    )
  }
  return (
    path && (
      <svg
        viewBox="0 0 24 24"
        fill="none"
        stroke="currentColor"
        strokeWidth="1.5"
        strokeLinecap="round"
        strokeLinejoin="round"
        aria-hidden
        {...iconSize(size)}
      >
        <path d={path} />
      </svg>
    )
  )
}
