import './fields/formParts.css'
import { type ReactNode, useState } from 'react'

import { Dialog, type DialogProps } from '#renderer/kit/dialogs/Dialog.tsx'
import { DraftArea, useDraftSurface } from '#renderer/kit/drafts/DraftArea.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { type Landing, useLanding } from '#renderer/shell/notKept/useLanding.ts'

import { formKey } from '../forms/formKey.ts'
import { problemsLine } from '../forms/formWords.ts'
import { useDiscardAsk } from '../forms/useDiscardAsk.ts'

/** The record that a dialog is about, by the name that people read. */
export interface DialogSubject {
  readonly id: string
  readonly label: string
}

/** Each dialog is drawn only while it has a subject, with the subject's id as its key: so it always starts empty. */
export interface RecordDialogProps<Said> {
  readonly subject: DialogSubject
  /** Makes the change. On no the dialog stays, with all that was typed. */
  readonly onConfirm: (said: Said) => Landing
  /** The change has landed, or the person gave up. */
  readonly onClose: (landed: boolean) => void
}

interface FormDialogProps extends Pick<DialogProps, 'size'> {
  readonly title: string
  readonly intro?: string | undefined
  /** Something was typed, which is not thrown away unasked. */
  readonly written: boolean
  /** How many fields are wrong. */
  readonly problems?: number
  /** What is said of them, where a count would not help. */
  readonly problem?: string
  readonly submit: {
    readonly label: string
    readonly reason?: string | undefined
    readonly testId?: string | undefined
  }
  readonly confirm: () => Landing
  readonly onClose: (landed: boolean) => void
  /**
   * Given whether the person has tried to confirm: only then does a field say that it is missing. `beginAgain` is for
   * a form that shows other fields by now.
   */
  readonly children: (pressed: boolean, beginAgain: () => void) => ReactNode
}

/** A form over a record. It closes only once its change has landed, or when the person gives up. */
export function FormDialog(props: FormDialogProps) {
  const surface = useDraftSurface()
  return (
    <DraftArea surface={surface}>
      <OpenForm {...props} />
    </DraftArea>
  )
}

function OpenForm({
  title,
  intro,
  size = 's',
  written,
  problems = 0,
  problem,
  submit,
  confirm,
  onClose,
  children,
}: FormDialogProps) {
  const { t } = useStrings()
  const [pressed, setPressed] = useState(false)
  const { working, land } = useLanding()
  const draft = useDiscardAsk(written, () => onClose(false))

  const press = () => {
    setPressed(true)
    if (submit.reason || problems > 0) return
    land(confirm, () => {
      draft.landed()
      onClose(true)
    })
  }
  return (
    <Dialog
      open
      size={size}
      title={title}
      working={working}
      error={pressed && problems > 0 ? (problem ?? problemsLine(problems, t)) : undefined}
      onClose={draft.cancel}
      actions={{
        cancel: { label: t('common.cancel'), onClick: draft.cancel, disabled: working },
        outcome: {
          label: submit.label,
          reason: submit.reason,
          working,
          onClick: press,
          'data-testid': submit.testId,
        },
      }}
    >
      {intro && <p>{intro}</p>}
      <div className="obs-form" onKeyDown={(key) => formKey(key, { record: press })}>
        {children(pressed, () => setPressed(false))}
      </div>
    </Dialog>
  )
}
