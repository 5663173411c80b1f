import type { ReactNode } from 'react'

import type { Point } from '#renderer/geometry/rectangles.ts'
import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { ListPage } from '#renderer/kit/list/ListPage.tsx'
import type { ListGroup } from '#renderer/kit/list/listRows.ts'
import { Segmented } from '#renderer/kit/pages/Segmented.tsx'
import { Tabs } from '#renderer/kit/tabs/Tabs.tsx'
import { OBSERVATION_STAGES } from '#shared/places/pages.ts'

import { CausesMap } from './CausesMap.tsx'
import { EmptyStage } from './EmptyStage.tsx'
import type { useAnalysisForms } from './forms/useAnalysisForms.ts'
import { preselectedCause } from './lifecycle/preselectedCause.ts'
import { dragLink } from './menus/dragLink.ts'
import type { Stage } from './opening/stageLanding.ts'
import type { StagePlace } from './opening/useOpening.ts'
import type { PictureTarget } from './picture/AnalysisPicture.tsx'
import { type ReaderContext, useReader } from './readers/readerContext.ts'
import { resolveSelected } from './readers/selectedRecord.ts'
import { StageList } from './StageList.tsx'
import { observationColumns } from './stages/stageRows.tsx'
import { stageSaid } from './stages/stageSaid.ts'
import { STAGE_WORD } from './stages/stageWords.ts'
import type { LookedAt } from './useStageView.ts'

interface StagePageProps {
  readonly opening: StagePlace
  readonly looked: LookedAt
  readonly groups: readonly ListGroup[]
  readonly forms: ReturnType<typeof useAnalysisForms>
  readonly onMenu: (target: PictureTarget, at: Point) => void
  readonly onHowToRead: () => void
}

const STAGE_GUIDE = {
  register: 'observations.tabRegister',
  analysis: 'observations.tabAnalysis',
  solutions: 'observations.tabSolutions',
  results: 'observations.tabResults',
} as const satisfies Readonly<Record<Stage, string>>

/** One stage of the analysis, as a list or as a map. */
export function StagePage({ opening, looked, groups, forms, onMenu, onHowToRead }: StagePageProps) {
  const { t } = useStrings()
  const reader = useReader()
  const { readOnly, openLink, commit } = reader
  const { stage, lens, selectedKey, selected, show } = opening
  const { view, scopes, chains, columns, setColumns, shown, picture } = looked
  const { offTheRecord } = forms
  const asksSolutions = stage === 'solutions' || stage === 'results'
  const create = asksSolutions
    ? {
        label: t('solution.new'),
        onPress: () => reader.ask.propose(preselectedCause(reader.work.causes, selected)),
        guide: 'solutions.new',
      }
    : { label: t('observation.new'), onPress: forms.openNew, guide: 'observations.new' }

  return (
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
        fields: [
          {
            id: 'show',
            label: t('observation.showLabel'),
            options: [
              { value: 'merged', label: t('observation.showMerged') },
              { value: 'archived', label: t('observation.showArchived') },
            ],
          },
        ],
        filters: shown.length > 0 ? { show: shown } : {},
        onFilters: (filters) => looked.show(filters['show'] ?? []),
        ...(stage === 'register' && {
          columns: observationColumns(t),
          shownColumns: columns,
          onColumns: setColumns,
        }),
      }}
      counted={stageSaid(stage, view, chains, t)}
      tools={<StageTools opening={opening} looked={looked} offTheRecord={offTheRecord} />}
      create={readOnly ? undefined : create}
      body={lens === 'map' ? 'fill' : 'scroll'}
    >
      {drawn()}
    </ListPage>
  )

  /** A form keeps its words while somebody looks around in the picture. */
  function pick(key: string) {
    if (forms.form || key === selectedKey) opening.select(key)
    else reader.openKey(key)
  }

  function drawn(): ReactNode {
    if (lens === 'list') {
      return (
        <StageList
          stage={stage}
          groups={groups}
          columns={columns}
          selectedKey={selectedKey}
          onOpen={reader.openKey}
          empty={<EmptyStage stage={stage} looked={looked} />}
        />
      )
    }
    return (
      <CausesMap
        scopes={scopes}
        chains={chains}
        view={picture}
        selectedKey={selectedKey}
        onSelect={pick}
        onMenu={(target, at) => {
          if (target.kind === 'node') pick(target.key)
          onMenu(target, at)
        }}
        onAsk={openLink && ((key) => askWhy(key, reader))}
        onDragLink={
          readOnly
            ? undefined
            : (from, to) => {
                const change = dragLink(from, to, reader)
                if (change) commit(change)
              }
        }
        onPile={() => offTheRecord(() => show('register'))}
        foot={
          <Button size="small" variant="quiet" onClick={onHowToRead}>
            {t('observation.howToRead')}
          </Button>
        }
      />
    )
  }
}

/** Asks why of a card: of a cause that means what lies behind it. */
function askWhy(key: string, { work, below, openLink }: ReaderContext) {
  const held = resolveSelected(key, work, below)
  if (!held) return
  const { kind, record, scope } = held
  const mode = kind === 'cause' ? 'deeper' : 'cause'
  openLink?.({ mode, id: record.id, ...(scope !== undefined && { scope }) })
}

function StageTools({
  opening,
  looked,
  offTheRecord,
}: Pick<StagePageProps, 'looked' | 'opening'> & { readonly offTheRecord: (go: () => void) => void }) {
  const { t } = useStrings()
  const { lens, pressLens } = opening
  const { hasBelow, setShowsBelow, view } = looked
  return (
    <>
      <Button
        aria-pressed={view.showsBelow}
        title={t('observation.viewLocalTip')}
        reason={hasBelow ? undefined : t('observation.viewLocalNone')}
        data-guide="observations.viewLocal"
        onClick={() => setShowsBelow(!view.showsBelow)}
      >
        {t('observation.scopesBelowOn')}
      </Button>
      {pressLens && (
        <Segmented
          quiet
          label={t('observation.lens')}
          options={[
            { value: 'list', label: t('observation.lensList') },
            { value: 'map', label: t('observation.lensMap') },
          ]}
          value={lens}
          onChange={(next) => offTheRecord(() => pressLens(next))}
          data-guide="observations.lens"
        />
      )}
    </>
  )
}
