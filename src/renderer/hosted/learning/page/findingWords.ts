import { type CheckKey } from '#renderer/model/checks/checkCatalogue.ts'
import { sentenceKey } from '#renderer/model/checks/sentenceKey.ts'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import { given } from '#shared/given.ts'
import type { ChallengeFinding } from '#shared/protocol/progressAnswer.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import type { Language } from '#shared/words/languages.ts'

/** The findings of which a challenge says more than the name. */
const SENTENCES: ReadonlyMap<string, CheckKey> = new Map([
  ['dangling', 'check.dangling'],
  ['danglingEnd', 'check.danglingEnd'],
  ['notDrawn', 'check.notDrawn'],
  ['planOverdue', 'check.planOverdue'],
  ['retiresWithDependants', 'check.retiresWithDependants'],
  ['successorMissing', 'check.successorMissing'],
  ['unattributed', 'check.unattributed'],
  ['uncovered', 'check.uncovered'],
])

/** What there is to put right; what is settled is told by its name alone. */
export function findingWords(finding: ChallengeFinding, s: Translate, language: Language): string {
  const { source, state, detail, count = 0, name = s('hosted.progress.finding.unnamed') } = finding
  const check = SENTENCES.get(source)
  if (state !== 'open' || !check) return name
  return s(sentenceKey(check, given({ count, detail })), {
    name,
    detail: detail === undefined ? '' : formatDay(detail, language),
    count,
    scope: '',
  })
}
