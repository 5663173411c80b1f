import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Section } from '#renderer/kit/pages/Section.tsx'
import { labelElsewhere } from '#renderer/model/principles/citingRecords.ts'
import { principleUse } from '#renderer/model/principles/principleUse.ts'
import type { FoundPrinciple } from '#renderer/model/principles/suggestPrinciples.ts'
import { printedNumber } from '#renderer/records/citations/printedNumber.ts'
import type { KeptCitation } from '#renderer/records/principles/principlesAccess.ts'
import { usePrinciples } from '#renderer/records/principles/principlesContext.ts'
import { STANCE_WORD, wordOf } from '#renderer/records/principles/principleWords.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { refOf } from '../principleSections.ts'

/** Which records go by a principle, in every scope, and how it fared. */
export function Use({ found }: { readonly found: FoundPrinciple }) {
  const { t } = useStrings()
  const access = usePrinciples()
  const citations = access.citationsTo(refOf(found))
  const { models } = useParts().tree
  const { tested, holds, chafes, missing } = principleUse(refOf(found), citations)
  function labelOf(citation: KeptCitation): string {
    const { scope, about } = citation
    if (scope === access.here) return access.recordLabel(citation)
    const said = labelElsewhere(models.find(({ path }) => path === scope)?.model, about)
    const scopeName = access.nameOfScope(scope)
    return said === undefined ? t('principles.usedIn', { scope: scopeName }) : `${said} · ${scopeName}`
  }
  return (
    <Section
      title={t('principles.use')}
      aside={tested > 0 && t('principles.useTested', { holds, chafes, missing })}
    >
      {citations.length === 0 ? (
        <p>{t('principles.useNone')}</p>
      ) : (
        <ul className="principles-lines">
          {citations.map((citation) => (
            <li key={`${citation.scope} ${citation.id}`}>
              <small>{wordOf(STANCE_WORD, citation.stance, t)}</small>
              <span>
                {labelOf(citation)}
                {citation.aspect !== undefined && ` (${printedNumber(found.principle, citation.aspect)})`}
                {citation.reason && `: ${citation.reason}`}
              </span>
            </li>
          ))}
        </ul>
      )}
    </Section>
  )
}
