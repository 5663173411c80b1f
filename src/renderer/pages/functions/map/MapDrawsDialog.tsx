import { Dialog } from '#renderer/kit/dialogs/Dialog.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

import { AreaOrder } from '../sheet/dialogs/AreaOrder.tsx'
import { useMapParts } from './mapParts.ts'

/** What a map draws. Each choice is written at once. */
export function MapDrawsDialog({ onClose }: { readonly onClose: () => void }) {
  const { t } = useStrings()
  const { map, reading, records, updateMap } = useMapParts()
  return (
    <Dialog
      open
      size="m"
      title={t('map.draws').replace(/…$/, '')}
      onClose={onClose}
      actions={{ cancel: { label: t('common.close'), onClick: onClose } }}
    >
      <AreaOrder
        view={map}
        elements={records.elements}
        named={reading.nameOf}
        onOrder={(areas) => updateMap({ areas })}
      />
    </Dialog>
  )
}
