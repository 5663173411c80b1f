import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useDraft } from '#renderer/kit/drafts/useDraft.ts'
import { DateInput } from '#renderer/kit/fields/DateInput.tsx'
import { TextInput } from '#renderer/kit/fields/TextInput.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { isDay } from '#renderer/model/kinds/storedDays.ts'
import type { Milestone } from '#renderer/model/kinds/transition.ts'
import { same } from '#renderer/model/lists/sameData.ts'

import type { PickedMilestone } from '../planContext.ts'
import { usePlan } from '../planContext.ts'
import { usePlansAccess } from '../plansAccess.ts'
import { PressedForm } from '../PressedForm.tsx'

interface MilestoneFormProps extends PickedMilestone {
  readonly onWrite: (draft: Milestone) => void
  /** Answers whether the change stands. */
  readonly onSave: () => boolean
  readonly onRemove?: () => void
  readonly onClose: () => void
}

/** Writes a milestone in its row, and saves it when the person leaves. */
export function MilestoneForm({ opened, draft, onWrite, onSave, onRemove, onClose }: MilestoneFormProps) {
  const { t } = useStrings()
  const { plan, boards } = usePlan()
  const { showBoard } = usePlansAccess()
  const [board] = boards
  const isChanged = !same(opened, draft)
  useDraft(isChanged)
  return (
    <PressedForm onClose={onClose} onLeave={() => !isChanged || onSave()}>
      <DateInput
        data-fit
        aria-label={t('plan.milestoneDate')}
        value={draft.date}
        onChange={(date) => onWrite({ ...draft, date })}
      />
      <TextInput
        data-fit
        autoFocus
        aria-label={t('plan.milestoneName')}
        placeholder={t('plan.milestoneName')}
        value={draft.name}
        onChange={({ target }) => onWrite({ ...draft, name: target.value })}
      />
      {board && isDay(draft.date) && (
        <Button variant="quiet" size="small" onClick={() => showBoard(plan.id, board.diagram.id, draft.date)}>
          {t('plan.lookOnDay')}
        </Button>
      )}
      {onRemove && (
        <Button variant="quiet" size="small" onClick={onRemove}>
          {t('plan.remove')}
        </Button>
      )}
    </PressedForm>
  )
}
