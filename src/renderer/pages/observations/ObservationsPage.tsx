import './observationsPage.css'
import { useMemo, useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { ListPage } from '#renderer/kit/list/ListPage.tsx'
import { PageDialog } from '#renderer/kit/pages/PageDialog.tsx'
import { PageState } from '#renderer/kit/pages/PageState.tsx'
import { Segmented } from '#renderer/kit/pages/Segmented.tsx'
import { Tabs } from '#renderer/kit/tabs/Tabs.tsx'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'
import type { useChangeBelow } from '#renderer/shell/writing/useChangeBelow.ts'
import { OBSERVATION_STAGES } from '#shared/places/pages.ts'

import { CausesMap } from './CausesMap.tsx'
import { HowToRead } from './HowToRead.tsx'
import type { Stage } from './opening/stageLanding.ts'
import { usePictureView } from './picture/usePictureView.ts'
import { type ReaderContext, ReaderProvider } from './readers/readerContext.ts'
import { STAGE_WORD, StageList } from './StageList.tsx'
import { stageGroups } from './stages/stageGroups.ts'
import { observationColumns, stageRows } from './stages/stageRows.tsx'
import { stageSaid } from './stages/stageSaid.ts'
import { useObservationsPage } from './useObservationsPage.tsx'
import { useStageView } from './useStageView.ts'

export interface ObservationsPageProps {
  /** The path of the open scope. */
  readonly scope: string
  readonly readOnly: boolean
  scopeLabel(path: string): string
  readonly changeBelow: ReturnType<typeof useChangeBelow>
  /** What comes of a solution, and where it is read. */
  readonly opens: Pick<ReaderContext, 'onDecide' | 'onStartPlan' | 'openDecision' | 'openPlan'>
}

/** What was seen in a scope, why it happens, what would end it, and whether that helped. */
export function ObservationsPage(props: ObservationsPageProps) {
  const { t } = useStrings()
  const { moves } = useParts()
  return (
    <PageDialog open onClose={moves.close} aria-label={t('observation.title')}>
      <Observations {...props} />
    </PageDialog>
  )
}

function Observations(props: ObservationsPageProps) {
  const { t, language } = useStrings()
  const names = usePersonNames()
  const page = useObservationsPage(props)
  const { reader, opening, offTheRecord } = page
  const { stage, lens, selectedKey } = opening
  const { view, scopes, chains, hasBelow, showsBelow, setShowsBelow } = useStageView(reader)
  const [columns, setColumns] = useState<readonly string[]>([])
  const [isReading, setReading] = useState(false)
  const pictureView = usePictureView()
  const groups = useMemo(
    () => stageRows(stageGroups(stage, view), { reader, plans: view.plans, names, language }),
    [stage, view, reader, names, language],
  )

  return (
    <ReaderProvider value={reader}>
      <div className="obs-page">
        <ListPage
          title={t('observation.title')}
          tabs={
            <Tabs
              label={t('observation.title')}
              items={OBSERVATION_STAGES.map((value) => ({
                value,
                label: t(STAGE_WORD[value]),
                guide: STAGE_GUIDE[value],
              }))}
              value={stage}
              onChange={(next) => offTheRecord(() => opening.show(next as Stage))}
            />
          }
          filter={{
            noFind: true,
            ...(stage === 'register' && {
              columns: observationColumns(t),
              shownColumns: columns,
              onColumns: setColumns,
            }),
          }}
          counted={stageSaid(stage, view, chains, t)}
          tools={
            <>
              <Button
                aria-pressed={showsBelow}
                title={t('observation.viewLocalTip')}
                reason={hasBelow ? undefined : t('observation.viewLocalNone')}
                data-guide="observations.viewLocal"
                onClick={() => setShowsBelow(!showsBelow)}
              >
                {t('observation.scopesBelowOn')}
              </Button>
              {opening.pressLens && (
                <Segmented
                  quiet
                  label={t('observation.lens')}
                  options={[
                    { value: 'list', label: t('observation.lensList') },
                    { value: 'map', label: t('observation.lensMap') },
                  ]}
                  value={lens}
                  onChange={(next) => offTheRecord(() => opening.pressLens?.(next))}
                  data-guide="observations.lens"
                />
              )}
            </>
          }
          body={lens === 'map' ? 'fill' : 'scroll'}
        >
          {lens === 'list' ? (
            <StageList
              stage={stage}
              groups={groups}
              columns={columns}
              selectedKey={selectedKey}
              onOpen={reader.openKey}
              empty={<PageState state="empty" title={t(EMPTY_WORD[stage])} />}
            />
          ) : (
            <CausesMap
              scopes={scopes}
              chains={chains}
              view={pictureView}
              selectedKey={selectedKey}
              onSelect={reader.openKey}
              onMenu={() => {}}
              onPile={() => offTheRecord(() => opening.show('register'))}
              foot={
                <Button size="small" variant="quiet" onClick={() => setReading(true)}>
                  {t('observation.howToRead')}
                </Button>
              }
            />
          )}
        </ListPage>
        {isReading && <HowToRead hasBelow={showsBelow} onClose={() => setReading(false)} />}
      </div>
    </ReaderProvider>
  )
}

const STAGE_GUIDE = {
  register: 'observations.tabRegister',
  analysis: 'observations.tabAnalysis',
  solutions: 'observations.tabSolutions',
  results: 'observations.tabResults',
} as const satisfies Readonly<Record<Stage, string>>

const EMPTY_WORD = {
  register: 'observation.listEmpty',
  analysis: 'observation.emptyStageWhy',
  solutions: 'solution.emptyStageSolve',
  results: 'solution.emptyStageResults',
} as const satisfies Readonly<Record<Stage, string>>
