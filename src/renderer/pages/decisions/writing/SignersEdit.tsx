import { Button } from '#renderer/kit/buttons/Button.tsx'
import { IconButton } from '#renderer/kit/buttons/IconButton.tsx'
import { Select } from '#renderer/kit/fields/Select.tsx'
import { TextInput } from '#renderer/kit/fields/TextInput.tsx'
import { CloseIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import type { Signer } from '#renderer/model/kinds/decision.ts'
import { isBlankRef, type PersonReference } from '#renderer/model/kinds/personReference.ts'
import { PersonRefField } from '#renderer/records/people/PersonRefField.tsx'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'
import { given } from '#shared/given.ts'

import { signerText } from '../signerText.ts'
import { type Verdict, VERDICT_LABEL } from '../verdictLabel.ts'

interface SignersEditProps {
  readonly signers: readonly Signer[]
  readonly onChange: (signers: readonly Signer[]) => void
}

/** Who is asked to sign, and what each of them says. */
export function SignersEdit({ signers, onChange }: SignersEditProps) {
  const { t } = useStrings()
  return (
    <>
      <p>{t('adr.signersHelp')}</p>
      <ul className="adr-people">
        {signers.map((signer, at) => (
          <SignerRow
            key={at}
            signer={signer}
            onChange={(next) => onChange(signers.with(at, next))}
            onRemove={() => onChange(signers.toSpliced(at, 1))}
          />
        ))}
      </ul>
      <Button size="small" onClick={() => onChange([...signers, { name: '' }])}>
        {t('adr.addSigner')}
      </Button>
    </>
  )
}

interface SignerRowProps {
  readonly signer: Signer
  readonly onChange: (signer: Signer) => void
  readonly onRemove: () => void
}

function SignerRow({ signer, onChange, onRemove }: SignerRowProps) {
  const { t, language } = useStrings()
  const { todayDay: today } = useParts()
  const names = usePersonNames()
  const { name, role = '', verdict = 'pending', signedAt, signedAs } = signer
  const shown = signerText(signer, names)
  const { verdict: _verdict, signedAt: _signedAt, ...unsigned } = signer
  /** Nobody has said what the one said whose place they take. */
  const rename = (next: PersonReference = '') => {
    const isSame = isBlankRef(name) || names.text(next) === names.text(name)
    onChange({ ...(isSame ? signer : unsigned), name: next })
  }
  const say = (said: Verdict) => {
    onChange(said === 'pending' ? unsigned : { ...unsigned, verdict: said, signedAt: today })
  }
  return (
    <li>
      {signedAs !== undefined && names.apart(name) ? (
        <TextInput readOnly aria-label={t('adr.signerName')} value={shown} />
      ) : (
        <PersonRefField
          variant="row"
          commit="blur"
          names={names}
          label={t('adr.signerName')}
          value={name}
          autoFocus={name === ''}
          onChange={rename}
        />
      )}
      <IconButton label={t('adr.removeSigner', { name: shown || '…' })} onClick={onRemove}>
        <CloseIcon size={12} />
      </IconButton>
      <TextInput
        aria-label={t('adr.signerRole')}
        placeholder={t('adr.signerRole')}
        value={role}
        onChange={({ target }) => onChange(given({ ...signer, role: target.value || undefined }))}
      />
      <Select
        aria-label={t('adr.signerVerdict')}
        value={verdict}
        onChange={(said) => say(said as Verdict)}
        options={Object.entries(VERDICT_LABEL).map(([value, label]) => ({ value, label: t(label) }))}
      />
      {signedAt && (
        <small>
          {t('adr.signedAt')}: {formatDay(signedAt, language)}
        </small>
      )}
    </li>
  )
}
