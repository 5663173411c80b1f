import './chartPage.css'
import { type KeyboardEvent, useMemo, useState } from 'react'

import { claimKey, keyClaimed } from '#renderer/kit/keys/keyClaims.ts'
import { OWN_WALK_ATTR } from '#renderer/kit/keys/keyTargets.ts'
import { useFindKey } from '#renderer/kit/keys/useFindKey.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Band } from '#renderer/kit/pages/Band.tsx'
import { PageState } from '#renderer/kit/pages/PageState.tsx'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import { levelOfFolds } from '#renderer/model/organisation/chartFolds.ts'
import { wayTo } from '#renderer/model/organisation/chartReading.ts'
import { useScopeNames } from '#renderer/records/scopeFields/useScopeNames.ts'
import { useLentPage } from '#renderer/records/views/useLentPage.ts'
import { useUnitViews } from '#renderer/session/useUnitViews.ts'
import { useScopeUp } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'

import { ChartBar } from './bar/ChartBar.tsx'
import { useChartFolds } from './bar/useChartFolds.ts'
import { BoxPop, type Popped } from './BoxPop.tsx'
import { DayBand, FocusBand } from './ChartBands.tsx'
import { ChartCanvas } from './ChartCanvas.tsx'
import { type ChartDrawing, ChartDrawingContext, ChartStandContext } from './chartDrawing.ts'
import type { ChartPageInputs } from './chartPageInputs.ts'
import { ChartPicture, ChartStill, useChartCapture } from './chartPicture.tsx'
import { ChartSide } from './ChartSide.tsx'
import { useChartLines } from './lines/useChartLines.ts'
import { NewUnitPress } from './newUnit/NewUnitPress.tsx'
import { useNewUnit } from './newUnit/useNewUnit.tsx'
import { ExceptionsPanel } from './panels/ExceptionsPanel.tsx'
import { MovePanel } from './panels/MovePanel.tsx'
import { SummaryPress } from './SummaryPress.tsx'
import { OrgTree } from './tree/OrgTree.tsx'
import { useChartDock } from './useChartDock.ts'
import { useChartLook } from './useChartLook.ts'
import { useChartReading } from './useChartReading.ts'
import { useChartWays } from './useChartWays.ts'
import { useMayStaff } from './useMayStaff.ts'

/** The units of a scope on a day, as a tree of boxes with an outline beside it. */
export function ChartPage(inputs: ChartPageInputs) {
  const { view, readOnly, selectedId, chosenId, onSelect, onChoose } = inputs
  const nameOfScope = useScopeNames()
  const { t, language } = useStrings()
  const scope = useScopeUp()
  const { todayDay } = useParts()
  const { canonical } = usePersonNames()
  const here = useUnitViews()
  const day = view.asOf ?? todayDay
  const { chart, byUnit } = useChartReading(here, day, canonical)
  const folds = useChartFolds(chart, scope, view.id)
  const look = useChartLook(here, scope, view.id)

  const [pane, setPane] = useState<HTMLElement | null>(null)
  const [page, setPage] = useState<HTMLElement | null>(null)
  const [popped, pop] = useState<Popped>()
  const [isPicturing, setPicturing] = useState(false)
  const focused = wayTo(chart.roots, look.focus ?? '').at(-1)
  const [isSummaryAsked, askSummary] = useState(false)
  const { stand, acts, goTo, arriveAt, current, move } = useChartWays({
    inputs,
    here,
    chart,
    folds,
    pane,
    focused,
    onFocus: look.setFocus,
    onTurn: () => askSummary(false),
    openMenu: (unit, anchor) => pop({ unit, anchor }),
    addInside: (unitId) => adding?.open(unitId),
    fill: (unitId, roleId, anchor) =>
      here.heldHere(unitId) ? pop({ unitId, roleId, anchor }) : acts.open(unitId),
  })
  const { moving } = stand
  const adding = useNewUnit({ here, chart, day, readOnly, goTo: arriveAt })
  const beside = besideChart()
  useChartDock(beside === 'inspector', inputs.onDock)
  const { capture, still } = useChartCapture(pane)
  useLentPage(inputs.onHandle, {
    diagramId: view.id,
    selectedId: selectedId ?? (chosenId === undefined ? current : undefined),
    capture,
  })
  useFindKey(page, chart.units > 0, () => page?.querySelector<HTMLElement>('.chart__find input')?.focus())

  const lines = useChartLines({
    organisation: here.at.organisation,
    chart,
    day,
    folded: folds.chart,
    which: look.lines,
    chosenId: stand.chosenId,
  })
  const chooseNothing = () => {
    onSelect()
    onChoose()
  }
  const letGoOfHolder = (press: KeyboardEvent<HTMLElement>) => {
    const isMeant = press.key === 'Escape' && chosenId !== undefined && !moving && !keyClaimed(press)
    // What floats over the chart has an Escape of its own.
    if (!isMeant || !press.currentTarget.contains(press.target as Node)) return
    claimKey(press)
    onChoose()
  }
  const mayStaff = useMayStaff(here, readOnly)
  const drawing = useMemo<ChartDrawing>(
    () => ({
      here,
      day,
      today: todayDay,
      people: look.people,
      nameOfScope,
      mayStaff,
      mayArrange: !readOnly,
      acts,
    }),
    [here, day, todayDay, look.people, nameOfScope, mayStaff, readOnly, acts],
  )
  const tree = <OrgTree roots={chart.roots} focused={focused} />
  const top = useMemo(() => (focused ? [focused] : chart.roots), [focused, chart])

  /** The one panel that there is room for. */
  function besideChart(): 'exceptions' | 'inspector' | 'move' | undefined {
    if (moving) return 'move'
    if (selectedId !== undefined || chosenId !== undefined || isSummaryAsked) return 'inspector'
    return look.lines === 'exceptions' ? 'exceptions' : undefined
  }

  return (
    <ChartDrawingContext value={drawing}>
      <ChartStandContext value={stand}>
        <div ref={setPage} className="chart" {...{ [OWN_WALK_ATTR]: '' }} onKeyDown={letGoOfHolder}>
          {moving ? (
            <Band
              tone="editing"
              title={t('unitMove.bandTitle', { name: here.name(move.plan.unitId) })}
              detail={t('unitMove.bandDetail')}
            />
          ) : (
            <ChartBar
              level={levelOfFolds(chart, folds.chart)}
              onLevel={folds.setLevel}
              look={look}
              add={adding && <NewUnitPress way={wayTo(chart.roots, selectedId ?? '')} adding={adding} />}
              shownDay={view.asOf}
              day={inputs.day}
              onExport={chart.units > 0 ? () => setPicturing(true) : undefined}
              more={inputs.more}
            />
          )}
          {view.asOf !== undefined && !inputs.day.looking && (
            <DayBand day={view.asOf} onBack={inputs.day.onChange} />
          )}
          {focused && !moving && <FocusBand way={wayTo(chart.roots, focused.id)} />}
          {chart.units === 0 ? (
            <PageState
              state="empty"
              title={t('chart.emptyTitle')}
              body={t('chart.emptyBody', { day: formatDay(day, language) })}
              action={
                adding && {
                  label: t('chart.addAtTop'),
                  onPress: () => adding.open(),
                  dataGuide: 'chart.addFirst',
                }
              }
            />
          ) : (
            <div className="chart__row">
              {!moving && (
                <ChartSide
                  outline={inputs.outline}
                  chart={chart}
                  top={top}
                  folds={folds}
                  current={current}
                  goTo={goTo}
                />
              )}
              <ChartCanvas
                onPane={setPane}
                lines={lines}
                focusedId={focused?.id}
                levelled={folds.levelled}
                onLetGo={() => {
                  if (!moving) chooseNothing()
                }}
                summary={
                  <SummaryPress
                    chart={chart}
                    findings={byUnit}
                    isOn={isSummaryAsked}
                    onPress={() => {
                      chooseNothing()
                      askSummary(!isSummaryAsked)
                    }}
                  />
                }
              >
                {tree}
              </ChartCanvas>
              <ChartStill {...still} name={view.name} lines={lines}>
                {tree}
              </ChartStill>
              {beside === 'move' && <MovePanel move={move.plan} onClose={move.stop} />}
              {beside === 'exceptions' && (
                <ExceptionsPanel chart={chart} onGoTo={goTo} onClose={() => look.setLines('person')} />
              )}
            </div>
          )}
          {popped && <BoxPop popped={popped} onClose={() => pop(undefined)} />}
          {adding?.dialog}
          {isPicturing && (
            <ChartPicture name={view.name} capture={capture} onClose={() => setPicturing(false)} />
          )}
        </div>
      </ChartStandContext>
    </ChartDrawingContext>
  )
}
