import { Dialog } from '#renderer/kit/dialogs/Dialog.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { rootsOfKind } from '#renderer/model/sheets/functionTree.ts'

import { OrderList } from '../sheet/dialogs/OrderList.tsx'
import { useMapParts } from './mapParts.ts'

/** Which areas a map draws, and in which order. Each choice is written at once. */
export function MapDrawsDialog({ onClose }: { readonly onClose: () => void }) {
  const { t } = useStrings()
  const { map, reading, records, updateMap } = useMapParts()
  const roots = rootsOfKind(records.elements, 'function').map(({ id }) => id)
  const { areas = roots } = map
  return (
    <Dialog
      open
      size="m"
      title={t('map.draws')}
      onClose={onClose}
      actions={{ cancel: { label: t('common.close'), onClick: onClose } }}
    >
      <OrderList
        heading={t('sheet.settingsAreas')}
        order={areas}
        extra={roots.filter((id) => !areas.includes(id))}
        named={reading.nameOf}
        drawWord={(name) => t('sheet.settingsDraw', { name })}
        onOrder={(order) => updateMap({ areas: order })}
      />
    </Dialog>
  )
}
