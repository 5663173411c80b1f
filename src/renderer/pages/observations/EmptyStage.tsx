import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PageState } from '#renderer/kit/pages/PageState.tsx'
import { isArchived, isMerged, isMoved } from '#renderer/model/analysis/observationStates.ts'
import type { RecordListName } from '#renderer/model/kinds/recordLists.ts'
import { useUnreadInstead } from '#renderer/records/unread/unreadRecords.ts'

import type { Stage } from './opening/stageLanding.ts'
import { FactRow } from './readers/parts/FactRow.tsx'
import { useStage } from './stageContext.ts'
import { STAGE_WORD } from './stages/stageWords.ts'

const EMPTY_WORD = {
  register: 'observation.listEmpty',
  analysis: 'observation.emptyStageWhy',
  solutions: 'solution.emptyStageSolve',
  results: 'solution.emptyStageResults',
} as const satisfies Readonly<Record<Stage, string>>

const SHOWS = {
  register: 'observations',
  analysis: 'causes',
  solutions: 'solutions',
  results: 'experiments',
} as const satisfies Readonly<Record<Stage, RecordListName>>

/** Says why a stage lists nothing, and leads to what was put away. */
export function EmptyStage() {
  const { t } = useStrings()
  const { opening, looked } = useStage()
  const { stage } = opening
  const { view, shown, show, filters } = looked
  const unread = useUnreadInstead(SHOWS[stage])
  if (filters.result.filtering) return <PageState state="empty" title={t('observation.filterNothing')} />

  const count = view.own.observations.filter(
    (each) => isArchived(each) && !isMerged(each) && !isMoved(each),
  ).length
  if (stage !== 'register' || view.showArchived || count === 0) {
    return <PageState state="empty" title={t(EMPTY_WORD[stage])} {...unread} />
  }
  return (
    <PageState
      state="empty"
      title={t('observation.listArchivedOnly', { count })}
      steps={<Button onClick={() => show([...shown, 'archived'])}>{t('observation.showArchived')}</Button>}
    />
  )
}

const BEGINS = {
  register: 'observation.emptySeen',
  analysis: 'observation.emptyWhy',
  solutions: 'observation.emptySolve',
  results: 'observation.emptyResults',
} as const satisfies Readonly<Record<Stage, string>>

/** Tells somebody who begins what the four stages are for. */
export function NothingYet({ onBegin }: { readonly onBegin: (() => void) | undefined }) {
  const { t } = useStrings()
  const unread = useUnreadInstead('observations', 'causes', 'solutions', 'experiments')
  return (
    <PageState
      state="empty"
      title={t('observation.emptyTitle')}
      body={onBegin && t('observation.emptyOnlyFirst')}
      {...unread}
      steps={
        <>
          <dl className="obs-facts obs-begin">
            {(Object.keys(BEGINS) as Stage[]).map((stage) => (
              <FactRow key={stage} label={t(STAGE_WORD[stage])}>
                {t(BEGINS[stage])}
              </FactRow>
            ))}
          </dl>
          {onBegin && (
            <Button
              variant="primary"
              data-guide="observations.new"
              data-testid="observation-new"
              onClick={onBegin}
            >
              {t('observation.new')}
            </Button>
          )}
        </>
      }
    />
  )
}
