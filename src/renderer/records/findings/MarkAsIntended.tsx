import './findings.css'
import { useState } from 'react'

import { Button, type ButtonProps } from '#renderer/kit/buttons/Button.tsx'
import { Dialog } from '#renderer/kit/dialogs/Dialog.tsx'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

/** Longer texts belong in a decision. */
export const REASON_LENGTH = 500

interface MarkAsIntendedProps extends Pick<ButtonProps, 'size' | 'variant'> {
  /** What was found. */
  readonly sentence: string
  readonly onMark: (reason: string) => void
  /** The text key of the button, where the screen has words of its own. */
  readonly label?: string
}

/** Accepts one finding, once the person has been asked why. */
export function MarkAsIntended({
  sentence,
  onMark,
  label = 'check.mark.open',
  size = 'small',
  variant = 'quiet',
}: MarkAsIntendedProps) {
  const { t } = useStrings()
  /** Absent while nobody is asked. */
  const [reason, setReason] = useState<string>()
  const close = () => setReason(undefined)

  function confirm() {
    close()
    onMark(reason ?? '')
  }
  return (
    <>
      <Button
        size={size}
        variant={variant}
        aria-label={`${t(label)} ${sentence}`}
        data-guide="findings.markIntended"
        onClick={() => setReason('')}
      >
        {t(label)}
      </Button>
      <Dialog
        open={reason !== undefined}
        title={t('check.mark.title')}
        onClose={close}
        onSubmit={confirm}
        actions={{
          cancel: { label: t('common.cancel'), onClick: close },
          outcome: { label: t('check.mark.confirm'), type: 'submit' },
        }}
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
          value={reason ?? ''}
          onChange={setReason}
        />
      </Dialog>
    </>
  )
}
