/*
 * Shows an experiment as a list of facts followed by its text and, when read in full, the talk
 * about it. The solutions it tests are stored as ids, so their names are looked up through the
 * reader before they are listed. Nothing is changed from here: the entries carry neither an
 * opening nor a removing step.
 */
import { formatDay } from '#renderer/model/days/dayWords.ts'
import { OUTCOME_LABEL } from '#renderer/records/recordWords/solutionWords.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'

import { nodeKey, solutionKey } from '../../analysis/recordKeys.ts'
import { FactRow } from '../parts/FactRow.tsx'
import { LinkList } from '../parts/LinkList.tsx'
import { RecordTalk } from '../parts/RecordTalk.tsx'
import { RecordText } from '../parts/RecordText.tsx'
import { ScopeStrip } from '../parts/ScopeStrip.tsx'
import { useReader } from '../readerContext.ts'
import type { ReaderProps } from '../RecordBody.tsx'

/** How solutions are tried out. */
export function ExperimentReader({ held, part }: ReaderProps<'experiment'>) {
  const { t, language, nameOf } = useReader()
  const names = usePersonNames()
  const { record, scope } = held
  const { outcome, tests, hypothesis, measure, where, by, from, to, result, body } = record
  // The ids are read in the experiment's own scope, which is passed both as the place to look and
  // as the place the name is read from. The key includes the scope too, so equal ids from two
  // scopes stay apart.
  const solutions = tests.map((id) => ({
    key: nodeKey(solutionKey(id), scope),
    label: nameOf(id, scope, scope),
  }))
  // An empty hypothesis or an empty name text is turned into undefined, so that the row gets no
  // value rather than an empty string. The two days are formatted only if they are set.
  return (
    <>
      <ScopeStrip held={held} />
      <dl className="obs-facts">
        <FactRow label={t('solution.outcomeField')} testId="experiment-outcome">
          {t(OUTCOME_LABEL[outcome])}
        </FactRow>
        <FactRow label={t('solution.tests')} testId="experiment-tests">
          <LinkList links={solutions} none={t('solution.none')} />
        </FactRow>
        <FactRow label={t('solution.hypothesis')} testId="experiment-hypothesis">
          {hypothesis || undefined}
        </FactRow>
        <FactRow label={t('solution.measure')}>{measure}</FactRow>
        <FactRow label={t('solution.whereField')}>{where}</FactRow>
        <FactRow label={t('solution.byField')} testId="experiment-by">
          {names.text(by) || undefined}
        </FactRow>
        <FactRow label={t('solution.fromField')}>{from && formatDay(from, language)}</FactRow>
        <FactRow label={t('solution.toField')}>{to && formatDay(to, language)}</FactRow>
        <FactRow label={t('solution.result')} testId="experiment-result">
          {result}
        </FactRow>
      </dl>
      {outcome === 'refuted' && <p className="obs-muted">{t('solution.refutedNote')}</p>}
      <RecordText body={body} scope={scope} />
      {part === 'full' && <RecordTalk held={held} />}
    </>
  )
}
