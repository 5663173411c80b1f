import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PropertyRow } from '#renderer/kit/propertyRows/PropertyRow.tsx'
import { PropertyRows } from '#renderer/kit/propertyRows/PropertyRows.tsx'
import { personEdit } from '#renderer/records/people/personEdit.tsx'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'

import { usePlan } from '../planContext.ts'
import { useWindowWords } from '../useWindowWords.ts'
import { StatusControl } from './StatusControl.tsx'
import { WindowForm } from './WindowForm.tsx'

/** The standing of a plan: its status, its window and who owns it. */
export function PlanStatusLine({ mayBeInitiative }: { readonly mayBeInitiative: boolean }) {
  const { t } = useStrings()
  const { plan, mayWrite, set, headRow, openHeadRow } = usePlan()
  const names = usePersonNames()
  const windowWords = useWindowWords()
  const close = () => openHeadRow(undefined)
  return (
    <div className="plan-standing">
      <StatusControl />
      <PropertyRows line readOnly={!mayWrite} editing={headRow} onEditing={openHeadRow}>
        <PropertyRow
          rowId="window"
          label={t('plan.window')}
          value={windowWords(plan)}
          edit={() => <WindowForm onClose={close} />}
        />
        <PropertyRow
          rowId="owner"
          label={t('roadmap.owner')}
          value={names.text(plan.owner)}
          empty={t('plan.noOwner')}
          edit={personEdit({
            label: t('roadmap.owner'),
            value: plan.owner,
            onChange: (owner) => void set({ owner }),
          })}
        />
      </PropertyRows>
      {mayBeInitiative && plan.initiative && <span>{t('plan.initiativeOn')}</span>}
    </div>
  )
}
