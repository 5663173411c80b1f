import './findings.css'
import { useState } from 'react'

import { Button, type ButtonProps } from '#renderer/kit/buttons/Button.tsx'
import { WritingDialog } from '#renderer/kit/dialogs/WritingDialog.tsx'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { type Landing, useLanding } from '#renderer/shell/notKept/useLanding.ts'

/** Longer texts belong in a decision. */
const REASON_LENGTH = 500

interface Marking {
  /** What was found. */
  readonly sentence: string
  readonly onMark: (reason: string) => Landing
}

interface MarkAsIntendedProps extends Marking, Pick<ButtonProps, 'size' | 'variant'> {
  /** The text key of the button, where the screen has words of its own. */
  readonly label?: string
}

/** Accepts one finding, once the person has been asked why. */
export function MarkAsIntended({
  label = 'check.mark.open',
  size = 'small',
  variant = 'quiet',
  ...marking
}: MarkAsIntendedProps) {
  const { t } = useStrings()
  const [isAsked, ask] = useState(false)
  return (
    <>
      <Button
        size={size}
        variant={variant}
        aria-label={`${t(label)} ${marking.sentence}`}
        data-guide="findings.markIntended"
        onClick={() => ask(true)}
      >
        {t(label)}
      </Button>
      {isAsked && <AskWhy {...marking} onClose={() => ask(false)} />}
    </>
  )
}

function AskWhy({ sentence, onMark, onClose }: Marking & { readonly onClose: () => void }) {
  const { t } = useStrings()
  const [reason, setReason] = useState('')
  const { error, land, working } = useLanding()
  return (
    <WritingDialog
      title={t('check.mark.title')}
      error={error}
      working={working}
      onClose={onClose}
      onSubmit={() => land(() => onMark(reason), onClose)}
      outcome={{ label: t('check.mark.confirm'), type: 'submit', working }}
    >
      <p>
        <strong>{sentence}</strong>
      </p>
      <p className="findings-quiet">{t('check.mark.about')}</p>
      <TextField
        autoFocus
        label={t('check.mark.reason')}
        hint={t('check.mark.reasonHelp')}
        maxLength={REASON_LENGTH}
        value={reason}
        onChange={setReason}
      />
    </WritingDialog>
  )
}
