import '#renderer/kit/list/table.css'
import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Mark } from '#renderer/kit/marks/Mark.tsx'
import { Section } from '#renderer/kit/pages/Section.tsx'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import type { Decision } from '#renderer/model/kinds/decision.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'

import { signerText } from '../signerText.ts'
import { VERDICT_LABEL } from '../verdictLabel.ts'

/** The outline of the record leads here. */
export const SIGNERS_ID = 'adr-signers'

interface SignersReadProps {
  readonly decision: Decision
  /** Absent where nobody can be added. */
  readonly onAdd: (() => void) | undefined
}

/** Who was asked to sign, and what they said. */
export function SignersRead({ decision: { signers }, onAdd }: SignersReadProps) {
  const { t, language } = useStrings()
  const names = usePersonNames()
  return (
    <Section
      id={SIGNERS_ID}
      title={t('adr.signers')}
      aside={t('adr.signersHelp')}
      data-guide="decision.signers"
    >
      {signers.length === 0 ? (
        <p>
          {t('adr.noSigners')}{' '}
          {onAdd && (
            <Button size="small" onClick={onAdd}>
              {t('adr.addSigner')}…
            </Button>
          )}
        </p>
      ) : (
        <table className="kit-table">
          <thead>
            <tr>
              <th scope="col">{t('adr.signerName')}</th>
              <th scope="col">{t('adr.signerRole')}</th>
              <th scope="col">{t('adr.signerVerdict')}</th>
              <th scope="col">{t('adr.signedAt')}</th>
            </tr>
          </thead>
          <tbody>
            {signers.map((signer, at) => (
              <tr key={at}>
                <td>{signerText(signer, names)}</td>
                <td>{signer.role}</td>
                <td data-verdict={signer.verdict ?? 'pending'}>
                  {signer.verdict && <Mark kind={signer.verdict === 'approved' ? 'agree' : 'fix'} />}{' '}
                  {t(VERDICT_LABEL[signer.verdict ?? 'pending'])}
                </td>
                <td>{signer.signedAt && formatDay(signer.signedAt, language)}</td>
              </tr>
            ))}
          </tbody>
        </table>
      )}
    </Section>
  )
}
