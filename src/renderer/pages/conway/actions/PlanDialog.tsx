import { Dialog } from '#renderer/kit/dialogs/Dialog.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Picker } from '#renderer/kit/picker/Picker.tsx'
import type { Transition } from '#renderer/model/kinds/transition.ts'
import { newPlan } from '#renderer/model/plans/newPlan.ts'
import { isFinished } from '#renderer/model/plans/planStatus.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

interface PlanDialogProps {
  /** The applications that the plan is to change. */
  readonly ids: readonly string[]
  readonly onClose: () => void
}

/** Puts applications on a plan, one that is under way or a new one. */
export function PlanDialog({ ids, onClose }: PlanDialogProps) {
  const { t } = useStrings()
  const { moves, props } = useParts()
  const { dispatch, model } = useScopeSession()
  const { transitions: plans = [] } = model
  const changed = ids.map((elementId) => ({ elementId, role: 'changes' as const }))

  const open = (id: string) => {
    onClose()
    moves.go({ page: 'plan', id }, { over: true })
  }
  const putOn = ({ id, elements }: Transition) => {
    const added = changed.filter(({ elementId }) => !elements.some((each) => each.elementId === elementId))
    const patch = { elements: [...elements, ...added] }
    if (added.length === 0 || dispatch({ type: 'transition.update', id, patch }) !== undefined) open(id)
  }
  const create = (title: string) => {
    const transition = { ...newPlan({ id: props.makeId('tr'), title }, plans, t), elements: changed }
    if (dispatch({ type: 'transition.add', transition }) !== undefined) open(transition.id)
  }
  return (
    <Dialog
      open
      title={t('conway.plan.title')}
      onClose={onClose}
      actions={{ cancel: { label: t('common.cancel'), onClick: onClose } }}
    >
      <p>{t('conway.plan.about')}</p>
      <Picker
        autoFocus
        label={t('conway.plan.pick')}
        placeholder={t('conway.plan.pick')}
        options={plans.filter((plan) => !isFinished(plan)).map(({ id, title }) => ({ id, label: title }))}
        onPick={({ id }) => {
          const plan = plans.find((each) => each.id === id)
          if (plan) putOn(plan)
        }}
        createLabel={(title) => t('conway.plan.new', { title })}
        onCreate={create}
      />
    </Dialog>
  )
}
