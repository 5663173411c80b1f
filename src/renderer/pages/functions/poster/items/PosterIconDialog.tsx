import './items.css'
import { useState } from 'react'

import { Dialog } from '#renderer/kit/dialogs/Dialog.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { FindField } from '#renderer/kit/list/FindField.tsx'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import { matchesQuery } from '#renderer/model/lists/searchStems.ts'
import { usePictureByAddress } from '#renderer/records/pictures/picturesContext.ts'

import { useSheetParts } from '../../sheet/sheetParts.ts'
import { POSTER_ICONS } from './iconCatalogue.ts'
import { PicturePick } from './PicturePick.tsx'
import { PosterIcon } from './PosterIcon.tsx'

/** A picture of fewer pixels is blurred on a printed poster. */
const LOGO_ENOUGH_PX = 120

interface PosterIconDialogProps {
  readonly elementId: string
  readonly onClose: () => void
}

/** Chooses the icon of a step or a stakeholder. */
export function PosterIconDialog({ elementId, onClose }: PosterIconDialogProps) {
  const { t } = useStrings()
  const { actions, reading, records } = useSheetParts()
  const icon = recordsById(records.elements).get(elementId)?.icon
  const picture = usePictureByAddress(icon ?? '')
  const [query, setQuery] = useState('')
  const [ofScope, setOfScope] = useState(false)
  const nameOf = (name: string) => t(`sheet.icon.${name}`)
  const names = [...POSTER_ICONS.keys()].filter((name) => matchesQuery(query, [nameOf(name)]))

  const choose = (next: string | undefined) => {
    if (next === icon || actions.updateElement(elementId, { icon: next })) onClose()
  }
  return (
    <Dialog
      open
      size="m"
      title={t('sheet.poster.iconFor', { name: reading.nameOf(elementId) })}
      onClose={onClose}
      actions={{
        cancel: { label: t('common.close'), onClick: onClose },
        aside: [
          { label: t('sheet.poster.noIcon'), onClick: () => choose(undefined) },
          { label: t('sheet.poster.fromImages'), onClick: () => setOfScope(!ofScope) },
        ],
      }}
    >
      {ofScope ? (
        <PicturePick value={icon} onPick={choose} />
      ) : (
        <>
          <FindField fill autoFocus label={t('sheet.poster.findIcon')} value={query} onChange={setQuery} />
          <div className="poster-picks">
            {names.map((name) => (
              <button
                key={name}
                type="button"
                title={nameOf(name)}
                aria-label={nameOf(name)}
                aria-pressed={name === icon}
                onClick={() => choose(name)}
              >
                <PosterIcon icon={name} size={20} />
              </button>
            ))}
          </div>
        </>
      )}
      {picture && picture.width < LOGO_ENOUGH_PX && <p>{t('sheet.poster.logoSmall')}</p>}
    </Dialog>
  )
}
