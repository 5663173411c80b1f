import { SelectField } from '#renderer/kit/fields/SelectField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { InspectorSection } from '#renderer/kit/propertyRows/InspectorSection.tsx'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import { chosenSpan, MAX_SPAN, withSpan } from '#renderer/model/sheets/areaColumns.ts'
import { childrenInOrder, rootsOfKind } from '#renderer/model/sheets/functionTree.ts'

import { useInspected } from './inspected.ts'
import { ParentField } from './ParentField.tsx'

const SPANS = Array.from({ length: MAX_SPAN }, (_, at) => String(at + 1))

/** Where an element stands among the others, and how wide an area is on paper. */
export function PlaceFold() {
  const { t } = useStrings()
  const { actions, element, readOnly, records, sheet } = useInspected()
  const { elements } = records
  const { id, kind, parentId } = element
  const parent = parentId === undefined ? undefined : recordsById(elements).get(parentId)
  const siblings = childrenInOrder(elements, parentId).filter((each) => each.kind === kind)
  const at = siblings.indexOf(element) + 1
  const areas = sheet && (sheet.areas ?? rootsOfKind(elements, 'function').map((area) => area.id))
  return (
    <InspectorSection
      title={t('sheet.place')}
      note={
        parent ? t('sheet.placeOf', { at, count: siblings.length, name: parent.name }) : t('sheet.parentRoot')
      }
    >
      <ParentField at={at} count={siblings.length} />
      {areas?.includes(id) && !readOnly && (
        <SelectField
          label={t('sheet.widthInPrint')}
          value={String(chosenSpan(sheet?.areaSpans, id) ?? 1)}
          options={SPANS.map((value) => ({ value, label: value }))}
          onChange={(span) =>
            actions.updateSheet({ areaSpans: withSpan(sheet?.areaSpans, id, Number(span)) })
          }
        />
      )}
    </InspectorSection>
  )
}
