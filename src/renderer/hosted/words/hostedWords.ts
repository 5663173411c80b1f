import { LANGUAGES } from '#shared/words/languages.ts'
import { registerStrings } from '#shared/words/registerStrings.ts'
import { type WordRows, textsIn } from '#shared/words/wordRows.ts'

import { accountWords } from './account.ts'
import { attachmentsWords } from './attachments.ts'
import { badgesWords } from './badges.ts'
import { conflictsWords } from './conflicts.ts'
import { connectingWords } from './connecting.ts'
import { feedbackWords } from './feedback.ts'
import { olderServerWords } from './olderServer.ts'
import { settleWords } from './settle.ts'
import { standingWords } from './standing.ts'
import { workWords } from './work.ts'

/** What the screens of a shared server say. A key stands in one of them only. */
export const HOSTED_AREAS: readonly WordRows[] = [
  accountWords,
  attachmentsWords,
  badgesWords,
  conflictsWords,
  connectingWords,
  feedbackWords,
  olderServerWords,
  settleWords,
  standingWords,
  workWords,
]

/** Adds them to the words of the app, and answers the keys that the app has itself. */
export function registerHostedStrings(): readonly string[] {
  const rows: WordRows = Object.assign({}, ...HOSTED_AREAS)
  return LANGUAGES.flatMap((language) => registerStrings(language, textsIn(rows, language)))
}
