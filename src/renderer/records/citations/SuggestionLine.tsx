import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { CitationStance } from '#renderer/model/kinds/citation.ts'
import type { Suggestion } from '#renderer/model/principles/suggestPrinciples.ts'

import type { NewCitation } from '../principles/principlesAccess.ts'
import { STANCE_WORD } from '../principles/principleWords.ts'
import { RefLink } from '../references/RefLink.tsx'
import type { CiteAsked } from './CiteDialog.tsx'
import { printedNumber } from './printedNumber.ts'

interface SuggestionLineProps {
  readonly suggestion: Suggestion
  /** The one that a press takes at once. */
  readonly stance: CitationStance
  readonly onOpen: () => void
  readonly onCite: (citation: Omit<NewCitation, 'about'>) => void
  readonly onMore: (asked: CiteAsked) => void
}

export function SuggestionLine({ suggestion, stance, onOpen, onCite, onMore }: SuggestionLineProps) {
  const { t } = useStrings()
  const { ref: principle, why } = suggestion
  const { number: aspect } = suggestion.aspect ?? {}
  const cited = { principle, ...(aspect !== undefined && { aspect }) }
  return (
    <li>
      <code>{printedNumber(suggestion.principle, aspect)}</code>
      <span>
        <RefLink onOpen={onOpen}>{suggestion.principle.title}</RefLink>
        {why === 'subject' && <small>{t('principles.whySubject')}</small>}
      </span>
      <span>
        <Button size="small" onClick={() => onCite({ ...cited, stance })}>
          {t(STANCE_WORD[stance])}
        </Button>
        <Button size="small" variant="quiet" onClick={() => onMore(cited)}>
          {t('principles.citeMore')}
        </Button>
      </span>
    </li>
  )
}
