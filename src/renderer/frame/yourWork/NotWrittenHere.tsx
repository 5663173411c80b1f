/*
 * Feeds the steps that a save left unwritten into the shared section for work not kept. Its rows
 * carry words alone, so trying again and putting back are offered for all the steps together.
 */
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { stepWords } from '#renderer/model/history/stepWords.ts'
import type { NotWritten } from '#renderer/shell/frame/screenFacts.ts'
import { refusalReason } from '#renderer/shell/notices/refusalReason.ts'

import { NotKeptSection } from './NotKeptSection.tsx'
import { useNotKeptSentence } from './useNotKeptSentence.ts'

/** The steps of the open scope that its last save did not write. */
export function NotWrittenHere({ work }: { readonly work: NotWritten }) {
  const { t, language } = useStrings()
  const said = useNotKeptSentence()
  // The rows bring no id that is used here, so their position serves as the key.
  const { rows, cause, retry, putBack } = work
  return (
    <NotKeptSection
      said={said(cause)}
      reason={refusalReason(cause, t)}
      lead={t('work.notWrittenHere')}
      rows={rows.map((row, at) => ({ key: at, words: stepWords(row, t, language) }))}
      retry={retry}
      putBack={putBack}
    />
  )
}
