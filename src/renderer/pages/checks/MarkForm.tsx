import { Button } from '#renderer/kit/buttons/Button.tsx'
import { TextInput } from '#renderer/kit/fields/TextInput.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

interface MarkFormProps {
  /** How many findings it accepts. */
  readonly count: number
  /** Kept by the list, which outlives the form. */
  readonly reason: string
  readonly onReason: (reason: string) => void
  readonly onMark: () => void
  readonly onCancel?: () => void
}

/** Accepts findings as intended, with one reason for all of them. */
export function MarkForm({ count, reason, onReason, onMark, onCancel }: MarkFormProps) {
  const { t } = useStrings()
  return (
    <form
      className="checks__mark"
      onSubmit={(submission) => {
        submission.preventDefault()
        onMark()
      }}
    >
      <TextInput
        // Over ticked rows the focus stays in the list, where the next one is ticked by keys.
        autoFocus={onCancel !== undefined}
        aria-label={t('check.mark.reason')}
        placeholder={t('check.mark.reason')}
        value={reason}
        onChange={({ target }) => onReason(target.value)}
      />
      <Button type="submit" data-guide="findings.markIntended">
        {t('checks.markN', { count })}
      </Button>
      {onCancel && (
        <Button variant="quiet" onClick={onCancel}>
          {t('common.cancel')}
        </Button>
      )}
      <small>{t('checks.markReturns')}</small>
    </form>
  )
}
