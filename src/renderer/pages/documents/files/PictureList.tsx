import './pictureList.css'
import { use, useMemo, useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { IconButton } from '#renderer/kit/buttons/IconButton.tsx'
import { ConfirmDialog } from '#renderer/kit/dialogs/ConfirmDialog.tsx'
import { CloseIcon, TrashIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { imagesUsedIn, pictureMarkdown } from '#renderer/model/documents/imagesUsedIn.ts'
import { PicturesContext } from '#renderer/records/pictures/picturesContext.ts'
import { PictureThumbnail } from '#renderer/records/pictures/PictureThumbnail.tsx'
import { useFilePicker } from '#renderer/shell/workingFiles/useFilePicker.tsx'

import { useOpenText } from '../editor/openText.ts'
import { captionOf } from './fileWords.ts'

interface PictureListProps {
  /** The text as it was when its writer last paused. */
  written: string
  onAdd: (file: File) => void
}

/** The pictures of the scope, to be put into the text beside. */
export function PictureList({ written, onAdd }: PictureListProps) {
  const { t } = useStrings()
  const { pictures, showPictures, put } = useOpenText()
  const { entries } = use(PicturesContext)
  const used = useMemo(() => imagesUsedIn(written), [written])
  const [leaving, askToDelete] = useState<string>()
  const chooser = useFilePicker({ accept: 'image/*', onPick: onAdd, testId: 'md-picture-input' })
  const labels = leaving === undefined ? [] : (pictures?.usedBy(leaving) ?? [])

  return (
    <section className="md-pictures" aria-label={t('doc.pictures')}>
      <header>
        <Button size="small" onClick={chooser.open}>
          {t('doc.choosePicture')}
        </Button>
        {chooser.input}
        <IconButton size="small" label={t('common.close')} onClick={() => showPictures(false)}>
          <CloseIcon />
        </IconButton>
      </header>
      {entries.size === 0 && <p>{t('doc.picturesNone')}</p>}
      <ul>
        {[...entries].map(([key, entry]) => (
          <li key={key}>
            <PictureThumbnail entry={entry} />
            <span>
              {entry.name}
              {used.has(key) && <small>{t('doc.pictureUsedHere')}</small>}
            </span>
            <Button
              size="small"
              variant="quiet"
              onClick={() => put(pictureMarkdown(entry.name, captionOf(entry.name)))}
            >
              {t('doc.insertPicture')}
            </Button>
            <IconButton
              size="small"
              label={`${t('doc.deletePicture')} ${entry.name}`}
              tip={t('doc.deletePicture')}
              onClick={() => askToDelete(entry.name)}
            >
              <TrashIcon />
            </IconButton>
          </li>
        ))}
      </ul>
      <ConfirmDialog
        open={leaving !== undefined}
        title={t('doc.deletePictureTitle', { file: leaving ?? '' })}
        body={
          labels.length > 0
            ? t('doc.deletePictureUsedBy', { labels: labels.join(', ') })
            : t('doc.deletePictureUnused')
        }
        confirmLabel={t('common.delete')}
        cancelLabel={t('common.cancel')}
        onCancel={() => askToDelete(undefined)}
        onConfirm={() => {
          askToDelete(undefined)
          if (leaving !== undefined) pictures?.remove(leaving)
        }}
      />
    </section>
  )
}
