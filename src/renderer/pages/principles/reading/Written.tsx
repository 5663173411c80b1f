import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Section } from '#renderer/kit/pages/Section.tsx'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import type { FoundPrinciple } from '#renderer/model/principles/suggestPrinciples.ts'
import { printedNumber } from '#renderer/records/citations/printedNumber.ts'
import { renderMarkdown } from '#renderer/records/documents/renderMarkdown.tsx'
import { NATURE_WORD, wordOf } from '#renderer/records/principles/principleWords.ts'

/** What a principle asks, why, what follows from it, and how its words came to be. */
export function Written({ principle, scope }: Pick<FoundPrinciple, 'principle' | 'scope'>) {
  const { t, language } = useStrings()
  const { aspects, rationale = '', implications = '', sharpened = [] } = principle
  return (
    <>
      {aspects.length > 0 && (
        <Section title={t('principles.aspects')}>
          <ul className="principles-lines">
            {aspects.map(({ id, number, text, nature, signal, steering }) => (
              <li key={id}>
                <code>{printedNumber(principle, number)}</code>
                <span>
                  {text}
                  <small>
                    {[
                      wordOf(NATURE_WORD, nature, t),
                      signal && t('principles.signal', { signal }),
                      steering && t('principles.steering', { steering }),
                    ]
                      .filter(Boolean)
                      .join(' · ')}
                  </small>
                </span>
              </li>
            ))}
          </ul>
        </Section>
      )}
      {rationale.trim() !== '' && (
        <Section title={t('principles.rationale')}>{renderMarkdown(rationale, { scope })}</Section>
      )}
      {implications.trim() !== '' && (
        <Section title={t('principles.implications')}>{renderMarkdown(implications, { scope })}</Section>
      )}
      {sharpened.length > 0 && (
        <Section title={t('principles.sharpenedHeading')}>
          <ul className="principles-lines">
            {sharpened.map(({ on, note }, at) => (
              <li key={at}>
                <small>{formatDay(on, language)}</small>
                <span>{note}</span>
              </li>
            ))}
          </ul>
        </Section>
      )}
    </>
  )
}
