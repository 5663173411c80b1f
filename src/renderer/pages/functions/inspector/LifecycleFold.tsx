import { OrderedDateFields } from '#renderer/kit/fields/OrderedDateFields.tsx'
import { SelectField } from '#renderer/kit/fields/SelectField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { InspectorSection } from '#renderer/kit/propertyRows/InspectorSection.tsx'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import {
  DATED_PHASES,
  datesInOrder,
  LIFECYCLE_LABEL,
  type LifecyclePhase,
} from '#renderer/model/kinds/lifecycle.ts'
import { asDefined } from '#renderer/model/treeIndex/asDefined.ts'
import { LIFECYCLE_ORDER } from '#shared/vocabulary.ts'

import { isOwned, useInspected } from './inspected.ts'

/** How far along an element is, and since when. */
export function LifecycleFold() {
  const { t, language } = useStrings()
  const inspected = useInspected()
  const { actions, element, on, readOnly } = inspected
  const { id, name, lifecycle, lifecycleDates } = asDefined(on.index, element)
  const since = lifecycle === 'planned' ? undefined : lifecycleDates?.[lifecycle]
  const phase = t(LIFECYCLE_LABEL[lifecycle])
  return (
    <InspectorSection
      title={t('sheet.lifecycle')}
      note={since === undefined ? phase : `${phase} · ${formatDay(since, language)}`}
    >
      <SelectField
        label={t('sheet.lifecycle')}
        value={lifecycle}
        options={LIFECYCLE_ORDER.map((value) => ({ value, label: t(LIFECYCLE_LABEL[value]) }))}
        disabled={readOnly || isOwned(inspected, 'lifecycle')}
        onChange={(next) => actions.updateElement(id, { lifecycle: next as LifecyclePhase })}
      />
      <OrderedDateFields
        fullWidth
        keys={DATED_PHASES}
        values={lifecycleDates}
        label={(key) => t(DATES[key])}
        ariaLabel={(key) => `${name}: ${t(DATES[key])}`}
        disabled={readOnly || isOwned(inspected, 'lifecycleDates')}
        accepts={datesInOrder}
        refusal={t('command.datesOutOfOrder')}
        onChange={(days) => actions.updateElement(id, { lifecycleDates: days })}
      />
    </InspectorSection>
  )
}

const DATES = {
  live: 'sheet.date.live',
  retiring: 'sheet.date.retiring',
  retired: 'sheet.date.retired',
} as const
