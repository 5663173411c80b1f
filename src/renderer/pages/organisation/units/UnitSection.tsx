import './units.css'
import { useState } from 'react'

import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import { PropertyRows } from '#renderer/kit/propertyRows/PropertyRows.tsx'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { isUnit } from '#renderer/model/organisation/units.ts'
import { useScopeNames } from '#renderer/records/scopeFields/useScopeNames.ts'

import { AssignDialog } from '../assignments/AssignDialog.tsx'
import type { Assigning } from '../assignments/assignmentForm.ts'
import { UnitLines } from '../reportingLines/UnitLines.tsx'
import { AnswersFor } from './AnswersFor.tsx'
import { Managers } from './Managers.tsx'
import { OverTime } from './OverTime.tsx'
import { Owns } from './Owns.tsx'
import { Serves } from './Serves.tsx'
import { SitsUnder } from './SitsUnder.tsx'
import { Slots } from './Slots.tsx'
import { TypeField } from './TypeField.tsx'
import { UnitChecks } from './UnitChecks.tsx'
import { UnitContext, useUnit } from './unitContext.ts'
import { UnitInteractions } from './UnitInteractions.tsx'
import { useUnitFacts } from './useUnitFacts.ts'

export interface UnitSectionProps {
  readonly element: Element
  /** The open scope may not be changed. */
  readonly readOnly: boolean
  /** On which the organisation is looked at; absent is today. */
  readonly day?: string | undefined
  onOpenResponsibilities?(unitId: string): void
  /** Lets a chart take the move; answers whether it did. */
  moveHere?(unitId: string): boolean
}

/** What the inspector says of an actor as a unit of the organisation. */
export function UnitSection(given: UnitSectionProps) {
  const [asked, assign] = useState<Assigning>()
  const shown = useUnitFacts(given, assign)
  const { unit, organisation, day, mayStaff } = shown
  return (
    <UnitContext value={shown}>
      <div className="unit-section">{isUnit(unit) ? <Unit /> : <NoUnitYet />}</div>
      {asked && (
        <AssignDialog
          organisation={organisation}
          unit={unit}
          asked={asked}
          day={day}
          mayStaff={mayStaff}
          onClose={() => assign(undefined)}
        />
      )}
    </UnitContext>
  )
}

function NoUnitYet() {
  const { t } = useStrings()
  return (
    <PanelSection title={t('unit.title')}>
      <PropertyRows>
        <TypeField />
      </PropertyRows>
      <Elsewhere />
    </PanelSection>
  )
}

function Unit() {
  const { t, language } = useStrings()
  const { unit, day, isLooking, onOpenResponsibilities } = useUnit()
  return (
    <>
      <PanelSection>
        {onOpenResponsibilities && (
          <PanelLink onPress={() => onOpenResponsibilities(unit.id)}>
            {t('unit.responsibilitiesLink')}
          </PanelLink>
        )}
        {isLooking && <FieldText>{t('unit.onDay', { day: formatDay(day, language) })}</FieldText>}
        <PropertyRows>
          <TypeField />
          <SitsUnder />
        </PropertyRows>
        <Elsewhere />
      </PanelSection>
      <Slots />
      <Managers key={unit.id} />
      <UnitLines key={`lines ${unit.id}`} />
      <Serves />
      <Owns />
      <AnswersFor />
      <UnitInteractions />
      <OverTime />
      <UnitChecks />
    </>
  )
}

/** A unit of another scope is changed there. */
function Elsewhere() {
  const { t } = useStrings()
  const { unit } = useUnit()
  const nameOfScope = useScopeNames()
  if (unit.ref === undefined) return null
  return <FieldText>{t('unit.elsewhere', { scope: nameOfScope(unit.ref) })}</FieldText>
}
