import { useState } from 'react'

import { WritingDialog } from '#renderer/kit/dialogs/WritingDialog.tsx'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

import { useSheetParts } from '../../sheet/sheetParts.ts'
import { ITEM_SIZE } from './DesignBar.tsx'
import { PicturePick } from './PicturePick.tsx'

/** Adds a picture of the scope to the poster. */
export function PosterPictureDialog({ onClose }: { readonly onClose: () => void }) {
  const { t } = useStrings()
  const { poster, posterHandle } = useSheetParts()
  const [image, setImage] = useState<string>()
  const [text, setText] = useState('')
  const alt = text.trim()
  const isReady = image !== undefined && alt !== ''

  const add = () => {
    if (!isReady) return
    const at = posterHandle.current?.centre() ?? { x: 0, y: 0 }
    const id = poster.addItem({ kind: 'picture', image, alt }, { ...at, ...ITEM_SIZE })
    if (id !== undefined) onClose()
  }
  return (
    <WritingDialog
      size="m"
      title={t('sheet.poster.pictureTitle')}
      onClose={onClose}
      onSubmit={add}
      outcome={{ label: t('sheet.poster.addPicture'), type: 'submit', disabled: !isReady }}
    >
      <PicturePick value={image} onPick={setImage} />
      <TextField label={t('sheet.poster.pictureAlt')} value={text} onChange={setText} />
    </WritingDialog>
  )
}
