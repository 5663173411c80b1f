import { Dialog } from '#renderer/kit/dialogs/Dialog.tsx'
import { SelectField } from '#renderer/kit/fields/SelectField.tsx'
import { Switch } from '#renderer/kit/fields/Switch.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { Poster } from '#renderer/model/kinds/diagram.ts'
import { rootsOfKind } from '#renderer/model/sheets/functionTree.ts'
import { tileOf } from '#renderer/model/sheets/poster/posterSizes.ts'
import { given } from '#shared/given.ts'

import { useSheetParts } from '../sheetParts.ts'
import { AreaOrder } from './AreaOrder.tsx'
import { OrderList } from './OrderList.tsx'

/** What a sheet draws, and in which order. Each choice is written at once. */
export function SheetSettingsDialog({ onClose }: { readonly onClose: () => void }) {
  const { t } = useStrings()
  const { actions, laidOut, reading, records, sheet } = useSheetParts()
  const { elements } = records
  const { updateSheet } = actions
  const { nameOf } = reading
  const journeys = rootsOfKind(elements, 'step')
  const { poster = {} } = sheet
  const changePoster = (patch: { readonly [Field in keyof Poster]?: Poster[Field] | undefined }) =>
    updateSheet({ poster: given({ ...poster, ...patch }) })
  return (
    <Dialog
      open
      size="m"
      title={t('sheet.settingsTitle')}
      onClose={onClose}
      actions={{ cancel: { label: t('common.close'), onClick: onClose } }}
    >
      <SelectField
        label={t('sheet.settingsJourney')}
        value={sheet.journeyId ?? ''}
        options={[
          { value: '', label: t('common.none') },
          ...journeys.map(({ id, name }) => ({ value: id, label: name })),
        ]}
        onChange={(id) => updateSheet({ journeyId: id || undefined })}
      />
      <AreaOrder
        view={sheet}
        elements={elements}
        named={nameOf}
        onOrder={(areas) => updateSheet({ areas })}
      />
      <OrderList
        heading={t('sheet.settingsLanes')}
        order={(laidOut.journey?.lanes ?? []).flatMap(({ actorId }) => actorId ?? [])}
        named={nameOf}
        none={t('sheet.settingsNoLanes')}
        onOrder={(order) => updateSheet({ lanes: order })}
      />
      <Switch
        label={t('sheet.settingsRail')}
        checked={sheet.showActors !== false}
        onChange={(showActors) => updateSheet({ showActors })}
      />
      <SelectField
        label={t('sheet.poster.tileSize')}
        value={tileOf(sheet)}
        options={[
          { value: 's', label: t('sheet.poster.tileS') },
          { value: 'm', label: t('sheet.poster.tileM') },
          { value: 'l', label: t('sheet.poster.tileL') },
        ]}
        onChange={(tile) => changePoster({ tile: tile as Poster['tile'] })}
      />
      <SelectField
        label={t('sheet.poster.bandRows')}
        value={String(poster.bandRows ?? '')}
        options={[
          { value: '', label: t('sheet.poster.bandRowsAuto') },
          { value: '1', label: '1' },
          { value: '2', label: '2' },
        ]}
        onChange={(rows) =>
          changePoster({ bandRows: rows === '' ? undefined : (Number(rows) as Poster['bandRows']) })
        }
      />
    </Dialog>
  )
}
