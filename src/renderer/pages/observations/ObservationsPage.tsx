import './observationsPage.css'
import { type KeyboardEvent, useMemo, useState } from 'react'

import type { Point } from '#renderer/geometry/rectangles.ts'
import { Button } from '#renderer/kit/buttons/Button.tsx'
import { DraftArea } from '#renderer/kit/drafts/DraftArea.tsx'
import { claimKey, keyClaimed } from '#renderer/kit/keys/keyClaims.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { ListPage } from '#renderer/kit/list/ListPage.tsx'
import { leavesFieldFirst } from '#renderer/kit/pages/leavesFieldFirst.ts'
import { PageDialog } from '#renderer/kit/pages/PageDialog.tsx'
import { PageState } from '#renderer/kit/pages/PageState.tsx'
import { Segmented } from '#renderer/kit/pages/Segmented.tsx'
import { SeamResizer } from '#renderer/kit/panels/SeamResizer.tsx'
import { Menu } from '#renderer/kit/surfaces/Menu.tsx'
import { Tabs } from '#renderer/kit/tabs/Tabs.tsx'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'
import { useSeamWidthsOf } from '#renderer/shell/preferences/useSeamWidth.ts'
import type { useChangeBelow } from '#renderer/shell/writing/useChangeBelow.ts'
import { OBSERVATION_STAGES } from '#shared/places/pages.ts'

import { CausesMap } from './CausesMap.tsx'
import { RecordFull, RecordPanel, RecordPreview } from './frames/RecordFrames.tsx'
import { HowToRead } from './HowToRead.tsx'
import { preselectedCause } from './lifecycle/preselectedCause.ts'
import { pictureMenu } from './menus/pictureMenu.ts'
import { RecordDialogs } from './menus/RecordDialogs.tsx'
import type { Stage } from './opening/stageLanding.ts'
import type { PictureTarget } from './picture/AnalysisPicture.tsx'
import { usePictureView } from './picture/usePictureView.ts'
import { type ReaderContext, ReaderProvider } from './readers/readerContext.ts'
import { StageList } from './StageList.tsx'
import { stageGroups } from './stages/stageGroups.ts'
import { observationColumns, stageRows } from './stages/stageRows.tsx'
import { stageSaid } from './stages/stageSaid.ts'
import { STAGE_WORD } from './stages/stageWords.ts'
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

/** The width of the reader beside a picture, in pixels. */
const READER = { min: 320, usual: 480, max: 900 }

function Observations(props: ObservationsPageProps) {
  const { t } = useStrings()
  const names = usePersonNames()
  const { reader, opening, record, offTheRecord, full, setFull, asked, ask, dialogs } =
    useObservationsPage(props)
  const { stage, lens, selectedKey, selected, select, show } = opening
  const { view, scopes, chains, hasBelow, showsBelow, setShowsBelow } = useStageView(reader)
  const [columns, setColumns] = useState<readonly string[]>([])
  const [isReading, setReading] = useState(false)
  const [menu, openMenu] = useState<{ readonly target: PictureTarget; readonly at: Point }>()
  const [widths, setWidth] = useSeamWidthsOf('observations.reader', {
    analysis: READER.usual,
    solutions: READER.usual,
  })
  const pictureView = usePictureView()
  const groups = useMemo(
    () => stageRows(stageGroups(stage, view), { reader, plans: view.plans, names }),
    [stage, view, reader, names],
  )
  const mapped = stage === 'solutions' ? 'solutions' : 'analysis'
  const isMap = lens === 'map'

  /** Leaves what is read before it leaves the page. */
  function escape(press: KeyboardEvent<HTMLElement>) {
    const isOurs = press.currentTarget.contains(press.target as Node)
    if (press.key !== 'Escape' || !isOurs || keyClaimed(press) || !selected || !(full || isMap)) return
    claimKey(press)
    if (!leavesFieldFirst(press.nativeEvent)) offTheRecord(() => (full ? setFull(false) : select(undefined)))
  }

  const list = (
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
          onChange={(next) => offTheRecord(() => show(next as Stage))}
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
      create={
        reader.readOnly || (stage !== 'solutions' && stage !== 'results')
          ? undefined
          : {
              label: t('solution.new'),
              onPress: () => reader.ask.propose(preselectedCause(reader.work.causes, selected)),
              guide: 'solutions.new',
            }
      }
      body={isMap ? 'fill' : 'scroll'}
    >
      {isMap ? (
        <CausesMap
          scopes={scopes}
          chains={chains}
          view={pictureView}
          selectedKey={selectedKey}
          onSelect={reader.openKey}
          onMenu={(target, at) => openMenu({ target, at })}
          onPile={() => offTheRecord(() => show('register'))}
          foot={
            <Button size="small" variant="quiet" onClick={() => setReading(true)}>
              {t('observation.howToRead')}
            </Button>
          }
        />
      ) : (
        <StageList
          stage={stage}
          groups={groups}
          columns={columns}
          selectedKey={selectedKey}
          onOpen={reader.openKey}
          empty={<PageState state="empty" title={t(EMPTY_WORD[stage])} />}
        />
      )}
    </ListPage>
  )

  return (
    <ReaderProvider value={reader}>
      <div className="obs-page" onKeyDown={escape}>
        <DraftArea surface={record}>
          {full && selected ? (
            <RecordFull held={selected} backLabel={t(STAGE_WORD[stage])} onBack={() => setFull(false)} />
          ) : (
            list
          )}
          {!full && selected && isMap && (
            <>
              <SeamResizer
                orientation="vertical"
                region="after"
                value={widths[mapped]}
                min={READER.min}
                max={READER.max}
                defaultValue={READER.usual}
                onChange={(width) => setWidth(mapped, width)}
                label={t('observation.resizeReader')}
              />
              <RecordPanel held={selected} width={widths[mapped]} onClose={() => select(undefined)} />
            </>
          )}
          {!full && selected && !isMap && (
            <RecordPreview
              held={selected}
              ids={groups.flatMap(({ rows }) => rows.map(({ id }) => id))}
              onSelect={select}
              onFull={() => setFull(true)}
            />
          )}
        </DraftArea>
        <Menu
          open={menu !== undefined}
          at={menu?.at}
          byPointer
          label={t('observation.more')}
          items={menu ? pictureMenu(menu.target, reader) : []}
          onClose={() => openMenu(undefined)}
        />
        {isReading && <HowToRead hasBelow={showsBelow} onClose={() => setReading(false)} />}
        {dialogs}
        {asked && (
          <RecordDialogs
            asked={asked}
            onClose={() => ask(undefined)}
            onMade={(key) => show('solutions', key)}
            onRemoved={(id) => {
              if (selected?.record.id === id) select(undefined)
            }}
          />
        )}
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
