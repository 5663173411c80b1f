import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import { PropertyRow } from '#renderer/kit/propertyRows/PropertyRow.tsx'
import { PropertyRows } from '#renderer/kit/propertyRows/PropertyRows.tsx'

import { IconRow } from './IconRow.tsx'
import { useInspected } from './inspected.ts'

/** Whose lane a step stands in. */
export function LaneField() {
  const { t } = useStrings()
  const { actions, element, nameOf, readOnly, records } = useInspected()
  const { id, lane } = element
  const actors = records.elements.filter(({ kind }) => kind === 'actor')
  return (
    <PanelSection>
      <PropertyRows readOnly={readOnly}>
        <PropertyRow
          label={t('sheet.lane')}
          value={lane ?? ''}
          display={lane === undefined ? t('sheet.laneCommon') : nameOf(lane)}
          edit={{
            options: [
              { value: '', label: t('sheet.laneCommon') },
              ...actors.map((actor) => ({ value: actor.id, label: actor.name })),
            ],
          }}
          onCommit={(actorId) => actions.updateElement(id, { lane: actorId || undefined })}
        />
        <IconRow />
      </PropertyRows>
    </PanelSection>
  )
}
