import './items.css'
import { use } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { AddIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { usePictureKeeper } from '#renderer/records/documents/pictureKeeper.ts'
import { PicturesContext } from '#renderer/records/pictures/picturesContext.ts'
import { PictureThumbnail } from '#renderer/records/pictures/PictureThumbnail.tsx'
import { useFilePicker } from '#renderer/shell/workingFiles/useFilePicker.tsx'

interface PicturePickProps {
  /** The content address of the picture that is chosen. */
  readonly value: string | undefined
  readonly onPick: (contentAddress: string) => void
}

/** The pictures of the scope to choose from, and the way to add one. */
export function PicturePick({ value, onPick }: PicturePickProps) {
  const { t } = useStrings()
  const { entries } = use(PicturesContext)
  const keeper = usePictureKeeper()
  const { input, open } = useFilePicker({
    accept: 'image/*',
    onPick: (file) => void keeper?.add(file),
    testId: 'poster-picture-input',
  })
  return (
    <>
      <div className="poster-picks">
        {[...entries.values()].map((entry) => (
          <button
            key={entry.name}
            type="button"
            title={entry.name}
            aria-label={entry.name}
            aria-pressed={entry.contentAddress === value}
            onClick={() => onPick(entry.contentAddress)}
          >
            <PictureThumbnail entry={entry} />
          </button>
        ))}
      </div>
      {keeper && (
        <Button variant="quiet" size="small" icon={<AddIcon size={14} />} onClick={open}>
          {t('sheet.poster.addImage')}
        </Button>
      )}
      {input}
    </>
  )
}
