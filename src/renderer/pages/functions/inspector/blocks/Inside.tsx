import { NameLink } from '#renderer/kit/buttons/NameLink.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import { childrenInOrder } from '#renderer/model/sheets/functionTree.ts'

import { useInspected } from '../inspected.ts'

/** The functions right inside a grouping. Those of an area stand all around. */
export function Inside() {
  const { t } = useStrings()
  const { element, records, select } = useInspected()
  const inside = childrenInOrder(records.elements, element.id)
  if (element.parentId === undefined || inside.length === 0) return null
  return (
    <PanelSection title={t('sheet.poster.insideHeading')}>
      {inside.map(({ id, name }) => (
        <div key={id} className="kit-held__row">
          <NameLink name={name} onPress={() => select(id)} />
        </div>
      ))}
    </PanelSection>
  )
}
