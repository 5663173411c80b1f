import { PickToAdd } from '#renderer/kit/fields/PickToAdd.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import { HeldList } from '#renderer/kit/propertyRows/HeldList.tsx'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import { phaseAt } from '#renderer/model/elements/liveness.ts'
import { LIFECYCLE_LABEL } from '#renderer/model/kinds/lifecycle.ts'
import { useApplicationNames } from '#renderer/records/scopeFields/useApplicationNames.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import type { Language } from '#shared/words/languages.ts'

import { applicationChoices } from '../../answers/applicationChoices.ts'
import { definitionOf } from '../../lenses/leaving.ts'
import { type Inspected, useInspected } from '../inspected.ts'
import { linkedHere } from './linksHere.ts'

/** The applications that support a function, or why nothing does yet. */
export function CoveredBy() {
  const { t, language } = useStrings()
  const { moves } = useParts()
  const nameInList = useApplicationNames()
  const inspected = useInspected()
  const { actions, day, element, nameOf, on, readOnly, nameOfScope } = inspected
  const functionId = element.id
  const { coverage, supportedBy } = on.ownCoverage(functionId)
  const here = linkedHere(inspected, 'supports')
  const link = (sourceId: string, isOn: boolean) =>
    actions.setCoverage({ type: 'supports', sourceId, functionId, on: isOn, day })
  const options = readOnly ? [] : applicationChoices(on, { nameInList, nameOfScope }, new Set(supportedBy))
  return (
    <PanelSection title={t('sheet.coverage')} data-guide="sheet.coverage">
      <HeldList
        label={t('sheet.coveredApps')}
        none={coverage === 'manual' ? t('sheet.coveragePeople') : uncoveredSaid(inspected, t)}
        rows={supportedBy.map((id) => ({
          id,
          name: nameOf(id),
          note: standingSaid(id, inspected, t, language),
          onOpen: () => moves.go({ scope: on.index.lookup(id)?.master ?? on.scope, page: 'element', id }),
          onTakeOff: !readOnly && here.has(id) ? () => link(id, false) : undefined,
        }))}
      >
        {!readOnly && (
          <PickToAdd
            label={t('sheet.addApplication')}
            field={t('sheet.supportedBy')}
            nothing={t('sheet.noApplication')}
            data-guide="sheet.supportedBy"
            options={options}
            disabled={options.length === 0}
            onPick={(id) => link(id, true)}
          />
        )}
      </HeldList>
    </PanelSection>
  )
}

/** Of a function that holds others, how far these are covered. */
function uncoveredSaid({ element, on }: Inspected, t: Translate): string {
  const parts = on.coveredParts(element.id)
  return parts.count === 0 ? t('sheet.coverageNobody') : t('sheet.coverageUnder', { ...parts })
}

function standingSaid(id: string, { day, on }: Inspected, t: Translate, language: Language): string {
  const { lifecycle = 'live', lifecycleDates = {} } = definitionOf(id, on.elements, on.index) ?? {}
  const leaves = lifecycleDates.retiring ?? lifecycleDates.retired
  if (leaves !== undefined) return t('sheet.retiringOn', { day: formatDay(leaves, language) })
  return t(LIFECYCLE_LABEL[phaseAt({ lifecycle, lifecycleDates }, day)])
}
