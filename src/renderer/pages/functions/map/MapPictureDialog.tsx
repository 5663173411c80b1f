import { useState } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PictureDialog } from '#renderer/kit/pictures/PictureDialog.tsx'
import { PictureTheme, PictureTitleFields } from '#renderer/kit/pictures/PictureOptions.tsx'
import type { Look } from '#shared/windowGrounds.ts'

import { useMapParts } from './mapParts.ts'

const FIELDS = { author: 'author', client: 'client', date: 'documentDate' } as const

interface MapPictureDialogProps {
  readonly initial: Look
  readonly onSave: (look: Look) => Promise<void>
  readonly onClose: () => void
}

/** Asks how the picture of a map is to look. What its title block says is kept with the map at once. */
export function MapPictureDialog({ initial, onSave, onClose }: MapPictureDialogProps) {
  const { t } = useStrings()
  const { map, mayChange, records, settle } = useMapParts()
  const [look, setLook] = useState(initial)
  const { client = '', author = '', documentDate = '', showTitleBlock = true } = map
  return (
    <PictureDialog
      name={map.name}
      about={<p>{t('map.exportHint')}</p>}
      failed={(message) => t('sheet.exportFailed', { message })}
      titleBlock={
        mayChange
          ? {
              on: showTitleBlock,
              onChange: (on) => settle({ showTitleBlock: on }),
              fields: (disabled) => (
                <PictureTitleFields
                  values={{ client, author, date: documentDate }}
                  clientFrom={records.name}
                  disabled={disabled}
                  onChange={(said) => {
                    const [[field, text]] = Object.entries(said) as [[keyof typeof FIELDS, string]]
                    settle({ [FIELDS[field]]: text || undefined })
                  }}
                />
              ),
            }
          : undefined
      }
      onSave={() => onSave(look)}
      onClose={onClose}
    >
      <PictureTheme value={look} onChange={setLook} />
    </PictureDialog>
  )
}
