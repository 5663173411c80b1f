import { type FormEvent, useId } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useFormDraft } from '#renderer/kit/dialogs/useFormDraft.ts'
import { WritingDialog } from '#renderer/kit/dialogs/WritingDialog.tsx'
import { DraftArea, useDraftSurface } from '#renderer/kit/drafts/DraftArea.tsx'
import { leaveWithDrafts } from '#renderer/kit/drafts/leaveWithDrafts.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { SurfacePopover } from '#renderer/kit/surfaces/SurfacePopover.tsx'
import { formatDay } from '#renderer/model/days/dayWords.ts'

import { AssignFields } from './AssignFields.tsx'
import { type AssignFormState, type AssignGiven, useAssignForm } from './useAssignForm.ts'

/** Gives somebody a role in a unit, or corrects, ends or removes that. */
export function AssignDialog(given: AssignGiven) {
  const { t, language } = useStrings()
  const assigning = useAssignForm(given)
  const { held, endOn, lacks, refused, save, endAt, remove } = assigning
  const mayEnd = held && held.until === undefined && (held.from ?? '') <= endOn
  return (
    <WritingDialog
      steady
      size={held ? 'm' : 's'}
      title={t(held ? 'assign.editTitle' : 'assign.title', placeOf(assigning))}
      onClose={given.onClose}
      onSubmit={save}
      error={refused}
      cancelLabel={t('assign.cancel')}
      aside={[
        held && { label: t('assign.remove'), danger: true, onClick: remove },
        mayEnd && {
          label: t('assign.endToday', { day: formatDay(endOn, language) }),
          onClick: () => endAt(endOn),
        },
      ]}
      outcome={{ label: t(held ? 'assign.saveChange' : 'assign.save'), type: 'submit', reason: lacks }}
    >
      <AssignFields assigning={assigning} />
    </WritingDialog>
  )
}

interface AssignPopoverProps extends AssignGiven {
  readonly anchor: HTMLElement
}

/** Fills a vacancy right where it is seen. */
export function AssignPopover({ anchor, ...given }: AssignPopoverProps) {
  const surface = useDraftSurface()
  const leave = () => leaveWithDrafts(given.onClose, { surface })
  return (
    <SurfacePopover
      open
      anchorEl={anchor}
      anchorOrigin={{ vertical: 'bottom', horizontal: 'left' }}
      onClose={leave}
    >
      <DraftArea surface={surface}>
        <AssignForm {...given} onLeave={leave} />
      </DraftArea>
    </SurfacePopover>
  )
}

function AssignForm({ onLeave, ...given }: AssignGiven & { readonly onLeave: () => void }) {
  const { t } = useStrings()
  const titleId = useId()
  const assigning = useAssignForm(given)
  const { answered, ...writing } = useFormDraft(false)
  const submit = (event: FormEvent) => {
    event.preventDefault()
    if (assigning.lacks !== undefined) return
    answered()
    assigning.save()
  }
  return (
    <form
      role="dialog"
      aria-labelledby={titleId}
      className="assign-popover"
      noValidate
      {...writing}
      onSubmit={submit}
    >
      <h2 id={titleId}>{t('assign.title', placeOf(assigning))}</h2>
      <AssignFields assigning={assigning} warnsOver />
      <footer>
        <small>{t('assign.oneStepShort')}</small>
        <Button variant="quiet" onClick={onLeave}>
          {t('assign.cancel')}
        </Button>
        <Button type="submit" variant="primary" reason={assigning.lacks}>
          {t('assign.save')}
        </Button>
      </footer>
    </form>
  )
}

function placeOf({ form, roles, others, unit }: AssignFormState) {
  const role = [...roles, ...others].find(({ id }) => id === form.roleId)
  return { role: role?.name ?? form.roleId, unit: unit.name }
}
