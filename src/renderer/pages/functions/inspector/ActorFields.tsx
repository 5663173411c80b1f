import { Switch } from '#renderer/kit/fields/Switch.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import { PropertyRows } from '#renderer/kit/propertyRows/PropertyRows.tsx'

import { IconRow } from './IconRow.tsx'
import { isOwned, useInspected } from './inspected.ts'

/** Whether a stakeholder belongs to the organisation. */
export function ActorFields() {
  const { t } = useStrings()
  const inspected = useInspected()
  const { actions, element, readOnly } = inspected
  return (
    <PanelSection>
      <Switch
        label={t('sheet.outsideOrganisation')}
        checked={element.outside === true}
        disabled={readOnly || isOwned(inspected, 'outside')}
        onChange={(outside) => actions.updateElement(element.id, { outside: outside || undefined })}
      />
      <PropertyRows>
        <IconRow />
      </PropertyRows>
    </PanelSection>
  )
}
