import { useMemo, useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { Select } from '#renderer/kit/fields/Select.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Picker } from '#renderer/kit/picker/Picker.tsx'
import { ELEMENT_KINDS, type ElementKind, kindLabel } from '#renderer/model/kinds/elementKinds.ts'
import type { PlanRole } from '#renderer/model/kinds/transition.ts'
import { isUnit } from '#renderer/model/organisation/units.ts'
import { useApplicationNames } from '#renderer/records/scopeFields/useApplicationNames.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { byName } from '#shared/order.ts'

import { usePlan } from '../planContext.ts'
import { roleOptions } from '../planRoles.ts'

/** What can come and go on a day, beside units. */
const DATED_KINDS: readonly ElementKind[] = ['application', 'component', 'platform', 'platformService']
/** Most plans are about applications. */
const KIND_ORDER = [...new Set<ElementKind>(['application', ...ELEMENT_KINDS])]

/** Names another element in the plan. */
export function AddElement() {
  const { t } = useStrings()
  const { plan, set, add } = usePlan()
  const { elements } = useScopeSession().model
  const nameInList = useApplicationNames()
  const [role, setRole] = useState<PlanRole>('introduces')
  const options = useMemo(() => {
    const named = new Set(plan.elements.map(({ elementId }) => elementId))
    return elements
      .filter(({ id }) => !named.has(id))
      .filter((each) => role === 'changes' || DATED_KINDS.includes(each.kind) || isUnit(each))
      .toSorted(
        (one, other) =>
          KIND_ORDER.indexOf(one.kind) - KIND_ORDER.indexOf(other.kind) || byName(one.name, other.name),
      )
      .map((each) => ({ id: each.id, label: nameInList(each), group: kindLabel(each.kind, t) }))
  }, [plan.elements, elements, nameInList, role, t])
  const close = () => add(undefined)
  return (
    <div className="plan-form">
      <Select
        data-fit
        aria-label={t('plan.role')}
        value={role}
        options={roleOptions(t)}
        onChange={(next) => setRole(next as PlanRole)}
      />
      <Picker
        autoFocus
        posture="popup"
        label={t('plan.addElementLabel')}
        placeholder={t('plan.addElementLabel')}
        options={options}
        hint={role === 'introduces' && t('plan.addFirst')}
        onPick={({ id }) => {
          if (set({ elements: [...plan.elements, { elementId: id, role }] })) close()
        }}
        onEscape={close}
      />
      <Button variant="quiet" size="small" onClick={close}>
        {t('common.cancel')}
      </Button>
    </div>
  )
}
