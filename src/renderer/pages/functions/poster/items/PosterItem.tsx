import './items.css'
import { type KeyboardEvent, memo, useRef, useState } from 'react'

import type { Rect } from '#renderer/geometry/rectangles.ts'
import { claimKey } from '#renderer/kit/keys/keyClaims.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { PosterItem as Item } from '#renderer/model/kinds/diagram.ts'
import { usePictureByAddress } from '#renderer/records/pictures/picturesContext.ts'
import { PictureThumbnail } from '#renderer/records/pictures/PictureThumbnail.tsx'

import { AddHere } from '../AddHere.tsx'
import { blockPlace, ResizeCorner } from '../blocks/blockFrame.tsx'
import { usePosterDrawing } from '../drawingContext.ts'
import { NoteText } from './NoteText.tsx'

/** A free note or picture, which belongs to this poster alone. */
export const PosterItem = memo(function PosterItem({ item, place }: { item: Item; place: Rect }) {
  const { t } = useStrings()
  const { design } = usePosterDrawing()
  const { id, kind, text = '', image = '', alt = '' } = item
  const picture = usePictureByAddress(image)
  const box = useRef<HTMLDivElement>(null)
  const [isWriting, write] = useState(false)
  const isNote = kind === 'note'

  const press = (key: KeyboardEvent) => {
    if (!design || key.target !== box.current) return
    if (key.key === 'Delete' || key.key === 'Backspace') {
      claimKey(key)
      design.takeOff(id)
    } else if (key.key === 'Enter' && isNote) {
      claimKey(key)
      write(true)
    }
  }
  return (
    <div
      ref={box}
      className="poster-item"
      data-item-id={id}
      data-kind={kind}
      role={design ? 'button' : 'note'}
      tabIndex={0}
      aria-label={isNote ? t('sheet.poster.noteSays', { text }) : alt}
      style={blockPlace(place)}
      onDoubleClick={() => design && isNote && write(true)}
      onKeyDown={press}
    >
      {design && isWriting ? (
        <NoteText
          text={text}
          onEnd={(written) => {
            write(false)
            box.current?.focus({ preventScroll: true })
            if (written !== undefined) design.writeNote(id, written)
          }}
        />
      ) : (
        <>
          {isNote ? (
            <div className="poster-item__words">{text}</div>
          ) : picture ? (
            <PictureThumbnail entry={picture} />
          ) : (
            alt
          )}
          {design && (
            <AddHere label={t('sheet.poster.takeOffItem')} word="×" onAdd={() => design.takeOff(id)} />
          )}
        </>
      )}
      <ResizeCorner />
    </div>
  )
})
