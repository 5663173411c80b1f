import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Mark } from '#renderer/kit/marks/Mark.tsx'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import { Picker } from '#renderer/kit/picker/Picker.tsx'
import { PropertyRow } from '#renderer/kit/propertyRows/PropertyRow.tsx'
import { PropertyRows } from '#renderer/kit/propertyRows/PropertyRows.tsx'
import { formatAdrNumber } from '#renderer/model/decisions/decisions.ts'
import { STATUS_LABEL } from '#renderer/model/decisions/decisionStatus.ts'
import type { Decision } from '#renderer/model/kinds/decision.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { usePlan } from '../planContext.ts'
import { PressedForm } from '../PressedForm.tsx'
import { useKnownDecisions } from '../useKnownDecisions.ts'

/** The decisions that a plan rests on. */
export function RestsOnRows() {
  const { t } = useStrings()
  const { plan, mayWrite, adding } = usePlan()
  const known = useKnownDecisions()
  const isAdding = adding === 'decision' && mayWrite
  if (plan.decisions.length === 0 && !isAdding) return <p>{t('plan.noDecisions')}</p>
  return (
    <div className="plan-rows">
      <PropertyRows readOnly={!mayWrite}>
        {plan.decisions.map((id) => {
          const decision = known.find((each) => each.id === id)
          const status = decision && decision.status !== 'accepted' ? decision.status : undefined
          return (
            <PropertyRow
              key={id}
              label={decision ? formatAdrNumber(decision.number) : '—'}
              value={decision?.title ?? ''}
              empty={t('plan.goneDecision')}
              display={decision && !mayWrite ? <DecisionLink decision={decision} /> : undefined}
              aside={
                status && (
                  <>
                    <Mark kind="review" /> {t(STATUS_LABEL[status])}
                  </>
                )
              }
              edit={({ cancel }) => <DecisionForm id={id} decision={decision} onClose={cancel} />}
            />
          )
        })}
      </PropertyRows>
      {isAdding && <AddDecision />}
    </div>
  )
}

function DecisionLink({ decision: { id, title } }: { readonly decision: Decision }) {
  const { moves } = useParts()
  return <PanelLink onPress={() => moves.go({ page: 'decisions', id }, { over: true })}>{title}</PanelLink>
}

interface DecisionFormProps {
  readonly id: string
  /** Absent when it is gone. */
  readonly decision: Decision | undefined
  readonly onClose: () => void
}

function DecisionForm({ id, decision, onClose }: DecisionFormProps) {
  const { t } = useStrings()
  const { plan, set } = usePlan()
  const remove = () => {
    onClose()
    set({ decisions: plan.decisions.filter((each) => each !== id) })
  }
  return (
    <PressedForm onClose={onClose}>
      {decision ? <DecisionLink decision={decision} /> : <span>{t('plan.goneDecision')}</span>}
      <Button autoFocus variant="quiet" size="small" onClick={remove}>
        {t('plan.remove')}
      </Button>
    </PressedForm>
  )
}

function AddDecision() {
  const { t } = useStrings()
  const { plan, set, add } = usePlan()
  const { decisions = [] } = useScopeSession().model
  const close = () => add(undefined)
  return (
    <div className="plan-form">
      <Picker
        autoFocus
        posture="popup"
        label={t('plan.decision')}
        placeholder={t('plan.decision')}
        options={restableOn(plan, decisions).map(({ id, number, title }) => ({
          id,
          label: `${formatAdrNumber(number)} ${title}`,
        }))}
        onPick={({ id }) => {
          if (set({ decisions: [...plan.decisions, id] })) close()
        }}
        onEscape={close}
      />
      <Button variant="quiet" size="small" onClick={close}>
        {t('common.cancel')}
      </Button>
    </div>
  )
}

/** The decisions of the scope that the plan does not name yet. */
export function restableOn(
  plan: { readonly decisions: readonly string[] },
  decisions: readonly Decision[],
): readonly Decision[] {
  return decisions.filter(({ id }) => !plan.decisions.includes(id))
}
