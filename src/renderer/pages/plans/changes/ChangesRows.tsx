import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { OrderedDateFields } from '#renderer/kit/fields/OrderedDateFields.tsx'
import { Select } from '#renderer/kit/fields/Select.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import { PropertyRow } from '#renderer/kit/propertyRows/PropertyRow.tsx'
import { PropertyRows } from '#renderer/kit/propertyRows/PropertyRows.tsx'
import { isStandIn } from '#renderer/model/elements/standIns.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { DATED_PHASES, datesInOrder } from '#renderer/model/kinds/lifecycle.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import type { PlannedElement, PlanRole } from '#renderer/model/kinds/transition.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { PHASE_DATE_LABEL } from '../phaseLabels.ts'
import { usePlan } from '../planContext.ts'
import { roleOptions, roleWord } from '../planRoles.ts'
import { PressedForm } from '../PressedForm.tsx'
import { usePlanWrites } from '../usePlanWrites.ts'
import { AddElement } from './AddElement.tsx'
import { DatesSaid } from './DatesSaid.tsx'
import { FoldedSections } from './FoldedSections.tsx'

/** What a plan introduces, retires and changes. */
export function ChangesRows() {
  const { t } = useStrings()
  const { plan, mayWrite, adding } = usePlan()
  const { moves } = useParts()
  const { model } = useScopeSession()
  const { elements } = plan
  const isAdding = adding === 'element' && mayWrite
  const held = recordsById(model.elements)
  const [editing, edit] = useState<string>()
  const [asksDay, askDay] = useState(false)
  const open = (rowId: string | undefined, day = false) => {
    edit(rowId)
    askDay(day)
  }
  return (
    <div className="plan-rows">
      {elements.length === 0 && !isAdding && <p>{t('plan.noElements')}</p>}
      {elements.length > 0 && (
        <PropertyRows readOnly={!mayWrite} editing={editing} onEditing={(rowId) => open(rowId)}>
          {elements.map((planned, at) => {
            const { elementId, role } = planned
            const element = held.get(elementId)
            const rowId = `${elementId} ${at}`
            return (
              <PropertyRow
                key={rowId}
                rowId={rowId}
                label={roleWord(role, t)}
                value={element?.name ?? ''}
                empty={t('plan.goneElement')}
                display={
                  element && !mayWrite ? (
                    <PanelLink onPress={() => moves.go({ page: 'element', id: elementId })}>
                      {element.name}
                    </PanelLink>
                  ) : undefined
                }
                aside={
                  element && <DatesSaid role={role} element={element} onDate={() => open(rowId, true)} />
                }
                edit={({ cancel }) => (
                  <ElementForm planned={planned} element={element} asksDay={asksDay} onClose={cancel} />
                )}
              />
            )
          })}
        </PropertyRows>
      )}
      {isAdding && <AddElement />}
      <FoldedSections />
    </div>
  )
}

interface ElementFormProps {
  readonly planned: PlannedElement
  /** Absent when it is gone. */
  readonly element: Element | undefined
  /** The day is asked for that its role needs. */
  readonly asksDay: boolean
  readonly onClose: () => void
}

function ElementForm({ planned, element, asksDay, onClose }: ElementFormProps) {
  const { t } = useStrings()
  const { moves } = useParts()
  const { plan, set } = usePlan()
  const { updateElementDates } = usePlanWrites()
  const { role } = planned
  const replace = (...next: readonly PlannedElement[]) =>
    set({ elements: plan.elements.flatMap((each) => (each === planned ? next : [each])) })
  return (
    <PressedForm onClose={onClose}>
      <Select
        data-fit
        autoFocus={!asksDay}
        aria-label={t('plan.role')}
        value={role}
        options={roleOptions(t)}
        onChange={(next) => void replace({ ...planned, role: next as PlanRole })}
      />
      {element ? (
        <PanelLink onPress={() => moves.go({ page: 'element', id: element.id })}>{element.name}</PanelLink>
      ) : (
        <span>{t('plan.goneElement')}</span>
      )}
      {element && role !== 'changes' && !isStandIn(element) && (
        <OrderedDateFields
          keys={DATED_PHASES}
          values={element.lifecycleDates}
          label={(phase) => t(PHASE_DATE_LABEL[phase])}
          ariaLabel={(phase) => `${element.name}: ${t(PHASE_DATE_LABEL[phase])}`}
          focused={asksDay ? (role === 'introduces' ? 'live' : 'retired') : undefined}
          accepts={datesInOrder}
          refusal={t('command.datesOutOfOrder')}
          onChange={(dates) => void updateElementDates(element.id, dates)}
        />
      )}
      <Button
        variant="quiet"
        size="small"
        onClick={() => {
          onClose()
          replace()
        }}
      >
        {t('plan.remove')}
      </Button>
    </PressedForm>
  )
}
