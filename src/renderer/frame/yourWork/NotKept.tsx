/*
 * Draws the refused writes as one section, again whenever the store of refusals reports a change,
 * and draws nothing while there are none. Each refusal becomes a row with its own two ways out.
 */
import { useSyncExternalStore } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { stepWords } from '#renderer/model/history/stepWords.ts'
import { refusalReason } from '#renderer/shell/notices/refusalReason.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { NotKeptSection } from './NotKeptSection.tsx'
import { useNotKeptSentence } from './useNotKeptSentence.ts'

/** The writes that the source refused, kept for another try. */
export function NotKept() {
  const { t, language } = useStrings()
  const { refusals } = useParts()
  const refused = useSyncExternalStore(refusals.subscribe, refusals.list)
  const said = useNotKeptSentence()
  // One sentence and one reason stand for the whole section, and both come from the first refusal
  // in the list.
  const [first] = refused
  if (!first) return null
  return (
    <NotKeptSection
      said={said(first.cause)}
      reason={refusalReason(first.cause, t)}
      rows={refused.map(({ id, summary }) => ({
        key: id,
        words: summary ? stepWords(summary, t, language) : t('work.refusedChange'),
        // The id limits the try to this refusal; the section's own retry passes none and so means
        // them all.
        retry: () => refusals.retry(id),
        putBack: () => refusals.forget(id),
      }))}
      retry={() => refusals.retry()}
      putBack={() => refusals.forget()}
    />
  )
}
