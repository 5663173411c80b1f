import { Switch } from '#renderer/kit/fields/Switch.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import { PropertyRows } from '#renderer/kit/propertyRows/PropertyRows.tsx'
import { asDefined } from '#renderer/model/treeIndex/asDefined.ts'

import { IconRow } from './IconRow.tsx'
import { isOwned, useInspected } from './inspected.ts'

/** Whether a stakeholder belongs to the organisation. */
export function ActorFields() {
  const { t } = useStrings()
  const inspected = useInspected()
  const { actions, element, on, readOnly } = inspected
  return (
    <PanelSection>
      <Switch
        label={t('sheet.outsideOrganisation')}
        checked={asDefined(on.index, element).outside === true}
        disabled={readOnly || isOwned(inspected, 'outside')}
        onChange={(outside) => actions.updateElement(element.id, { outside: outside || undefined })}
      />
      <PropertyRows>
        <IconRow />
      </PropertyRows>
    </PanelSection>
  )
}
