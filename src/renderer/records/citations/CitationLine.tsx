/*
 * Renders one citation of a principle as a list item: its printed number, title, origin and
 * reason, the stance taken, and a button to take it back where the caller allows that. The
 * citation holds only a reference, so the principle is looked up on each render and may be gone.
 */
import { IconButton } from '#renderer/kit/buttons/IconButton.tsx'
import { CloseIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

import type { KeptCitation } from '../principles/principlesAccess.ts'
import { usePrinciples } from '../principles/principlesContext.ts'
import { STANCE_WORD, wordOf } from '../principles/principleWords.ts'
import { RefLink } from '../references/RefLink.tsx'
import { printedNumber } from './printedNumber.ts'
import { whence } from './whence.ts'

interface CitationLineProps {
  readonly citation: KeptCitation
  readonly onTakeBack: (() => void) | undefined
}

export function CitationLine({ citation, onTakeBack }: CitationLineProps) {
  const { t } = useStrings()
  const principles = usePrinciples()
  const { principle: reference, aspect, stance, reason, on } = citation
  // Undefined where the principle is no longer found. The line then shows a dash and a warning,
  // but keeps the reason and the stance.
  const principle = principles.find(reference)?.principle
  // One sharpening later than the citation is enough; one with an equal `on` does not count.
  const isOutdated = principle?.sharpened?.some((sharpening) => sharpening.on > on)
  // Drops a missing origin or reason, so no stray full stop is joined in.
  const facts = [principle && whence(principles, reference.scope, t), reason].filter(Boolean)

  return (
    <li>
      <code>{principle ? printedNumber(principle, aspect) : '—'}</code>
      <span>
        {principle ? (
          <RefLink onOpen={() => principles.open(reference)}>{principle.title}</RefLink>
        ) : (
          <span data-warn="">{t('principles.citationGone')}</span>
        )}
        {facts.length > 0 && <small>{facts.join('. ')}</small>}
        {isOutdated && <small>{t('principles.predates')}</small>}
      </span>
      <span data-warn={stance === 'deviates' || stance === 'chafes' ? '' : undefined}>
        {wordOf(STANCE_WORD, stance, t)}
      </span>
      {onTakeBack && (
        <IconButton size="small" label={t('principles.uncite')} onClick={onTakeBack}>
          <CloseIcon size={12} />
        </IconButton>
      )}
    </li>
  )
}
