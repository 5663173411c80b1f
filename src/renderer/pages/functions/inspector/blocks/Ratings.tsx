import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import { PropertyRow } from '#renderer/kit/propertyRows/PropertyRow.tsx'
import { PropertyRows } from '#renderer/kit/propertyRows/PropertyRows.tsx'
import { ratingOn, withRating } from '#renderer/model/elements/ratings.ts'
import { asDefined } from '#renderer/model/treeIndex/asDefined.ts'

import { isOwned, useInspected } from '../inspected.ts'

/** How a function stands on each scale of the organisation. */
export function Ratings() {
  const { t } = useStrings()
  const inspected = useInspected()
  const { actions, element, on, readOnly, scales } = inspected
  if (scales.length === 0) return null
  const unrated = t('sheet.lens.unrated')
  return (
    <PanelSection title={t('sheet.ratings')}>
      <PropertyRows readOnly={readOnly || isOwned(inspected, 'ratings')}>
        {scales.map((scale) => {
          const { key, label, min, max } = scale
          const steps = Array.from({ length: max - min + 1 }, (_, at) => String(min + at))
          return (
            <PropertyRow
              key={key}
              label={label}
              value={String(ratingOn(asDefined(on.index, element), scale) ?? '')}
              empty={unrated}
              edit={{
                options: [{ value: '', label: unrated }, ...steps.map((value) => ({ value, label: value }))],
              }}
              onCommit={(step) =>
                actions.updateElement(element.id, {
                  ratings: withRating(element.ratings, key, step === '' ? undefined : Number(step)),
                })
              }
            />
          )
        })}
      </PropertyRows>
    </PanelSection>
  )
}
