import type { Point } from '#renderer/geometry/rectangles.ts'
import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { ListPage } from '#renderer/kit/list/ListPage.tsx'
import type { ListGroup } from '#renderer/kit/list/listRows.ts'
import { Segmented } from '#renderer/kit/pages/Segmented.tsx'
import { type TabItem, Tabs } from '#renderer/kit/tabs/Tabs.tsx'
import { OBSERVATION_STAGES } from '#shared/places/pages.ts'

import { DrawnStage } from './DrawnStage.tsx'
import { stageFilter } from './filters/stageFilter.tsx'
import { preselectedCause } from './lifecycle/preselectedCause.ts'
import type { Stage } from './opening/stageLanding.ts'
import type { PictureTarget } from './picture/AnalysisPicture.tsx'
import { useReader } from './readers/readerContext.ts'
import { useStage } from './stageContext.ts'
import { stageSaid } from './stages/stageSaid.ts'
import { STAGE_WORD } from './stages/stageWords.ts'

export interface StagePageProps {
  readonly groups: readonly ListGroup[]
  readonly onMenu: (target: PictureTarget, at: Point) => void
  readonly onHowToRead: () => void
}

const STAGE_MARKS = {
  register: { guide: 'observations.tabRegister', testId: 'observation-tab-register' },
  analysis: { guide: 'observations.tabAnalysis', testId: 'observation-tab-analysis' },
  solutions: { guide: 'observations.tabSolutions', testId: 'observation-tab-solutions' },
  results: { guide: 'observations.tabResults', testId: 'observation-tab-results' },
} as const satisfies Readonly<Record<Stage, Pick<TabItem, 'guide' | 'testId'>>>

/** One stage of the analysis, as a list or as a map. */
export function StagePage(drawn: StagePageProps) {
  const { t } = useStrings()
  const { opening, looked, forms } = useStage()
  const reader = useReader()
  const { readOnly } = reader
  const { stage, lens, selected, show } = opening
  const { view, chains } = looked
  const { offTheRecord } = forms
  const asksSolutions = stage === 'solutions' || stage === 'results'
  const create = asksSolutions
    ? {
        label: t('solution.new'),
        onPress: () => reader.ask.propose(preselectedCause(reader.work.causes, selected)),
        guide: 'solutions.new',
        testId: 'solution-new',
      }
    : {
        label: t('observation.new'),
        onPress: forms.openNew,
        guide: 'observations.new',
        testId: 'observation-new',
      }

  return (
    <ListPage
      title={t('observation.title')}
      tabs={
        <Tabs
          label={t('observation.title')}
          items={OBSERVATION_STAGES.map((value) => ({
            value,
            label: t(STAGE_WORD[value]),
            ...STAGE_MARKS[value],
          }))}
          value={stage}
          onChange={(next) => offTheRecord(() => show(next as Stage))}
        />
      }
      filter={stageFilter(looked, reader, opening)}
      counted={stageSaid(stage, view, chains, t)}
      tools={<StageTools />}
      create={readOnly ? undefined : create}
      body={lens === 'map' ? 'fill' : 'scroll'}
    >
      <DrawnStage key={stage} {...drawn} />
    </ListPage>
  )
}

function StageTools() {
  const { t } = useStrings()
  const { opening, looked, forms } = useStage()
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
          onChange={(next) => forms.offTheRecord(() => pressLens(next))}
          data-guide="observations.lens"
        />
      )}
    </>
  )
}
