import './items.css'
import { memo } from 'react'

import type { Rect } from '#renderer/geometry/rectangles.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { PosterItem as Item } from '#renderer/model/kinds/diagram.ts'
import { usePictureByAddress } from '#renderer/records/pictures/picturesContext.ts'
import { PictureThumbnail } from '#renderer/records/pictures/PictureThumbnail.tsx'

import { blockPlace, ResizeCorner } from '../blocks/blockFrame.tsx'

/** A free note or picture, which belongs to this poster alone. */
export const PosterItem = memo(function PosterItem({ item, place }: { item: Item; place: Rect }) {
  const { t } = useStrings()
  const { id, kind, text = '', image = '', alt = '' } = item
  const picture = usePictureByAddress(image)
  return (
    <div
      className="poster-item"
      data-item-id={id}
      data-kind={kind}
      role="note"
      tabIndex={0}
      aria-label={kind === 'note' ? t('sheet.poster.noteSays', { text }) : alt}
      style={blockPlace(place)}
    >
      {kind === 'note' ? text : picture ? <PictureThumbnail entry={picture} /> : alt}
      <ResizeCorner />
    </div>
  )
})
