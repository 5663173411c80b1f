import { Button } from '#renderer/kit/buttons/Button.tsx'
import { FieldLabel } from '#renderer/kit/fields/FieldLabel.tsx'
import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { Switch } from '#renderer/kit/fields/Switch.tsx'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { Attempt } from '#renderer/model/kinds/solution.ts'

interface TriedBeforeProps {
  readonly attempts: readonly Attempt[]
  readonly noneKnown: boolean
  readonly onChange: (said: { readonly attempts?: readonly Attempt[]; readonly noneKnown?: boolean }) => void
}

/** What was tried earlier against the same causes. */
export function TriedBefore({ attempts, noneKnown, onChange }: TriedBeforeProps) {
  const { t } = useStrings()
  const change = (at: number, said: Partial<Attempt>) =>
    onChange({ attempts: attempts.with(at, { ...attempts[at]!, ...said }) })
  return (
    <div role="group" aria-label={t('solution.attempts')} className="obs-form">
      <FieldLabel>{t('solution.attempts')}</FieldLabel>
      {attempts.length === 0 ? (
        <Switch
          label={t('solution.noneKnown')}
          checked={noneKnown}
          onChange={(isNone) => onChange({ noneKnown: isNone })}
        />
      ) : (
        <FieldText>{t('solution.attemptsHelp')}</FieldText>
      )}
      {attempts.map(({ when = '', what, why }, at) => (
        <div key={at} className="obs-form obs-form__inner">
          <TextField
            label={t('solution.attemptWhen')}
            value={when}
            autoFocus={when === '' && what === '' && why === ''}
            onChange={(text) => change(at, { when: text })}
          />
          <TextField
            label={t('solution.attemptWhat')}
            rows={2}
            value={what}
            onChange={(text) => change(at, { what: text })}
          />
          <TextField
            label={t('solution.attemptWhy')}
            rows={2}
            value={why}
            onChange={(text) => change(at, { why: text })}
          />
          <Button size="small" onClick={() => onChange({ attempts: attempts.toSpliced(at, 1) })}>
            {t('solution.remove')}
          </Button>
        </div>
      ))}
      <Button
        size="small"
        onClick={() => onChange({ attempts: [...attempts, { what: '', why: '' }], noneKnown: false })}
      >
        {t('solution.attemptAdd')}
      </Button>
    </div>
  )
}
