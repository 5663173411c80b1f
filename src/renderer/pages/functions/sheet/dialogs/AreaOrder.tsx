import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { rootsOfKind } from '#renderer/model/sheets/functionTree.ts'

import { OrderList } from './OrderList.tsx'

interface AreaOrderProps {
  readonly view: StoredDiagram
  readonly elements: readonly Element[]
  readonly named: (id: string) => string
  readonly onOrder: (areas: readonly string[]) => void
}

/** Which areas a sheet or a map draws, and in which order. */
export function AreaOrder({ view, elements, named, onOrder }: AreaOrderProps) {
  const { t } = useStrings()
  const roots = rootsOfKind(elements, 'function').map(({ id }) => id)
  const { areas = roots } = view
  return (
    <OrderList
      heading={t('sheet.settingsAreas')}
      order={areas}
      extra={roots.filter((id) => !areas.includes(id))}
      named={named}
      drawWord={(name) => t('sheet.settingsDraw', { name })}
      onOrder={onOrder}
    />
  )
}
