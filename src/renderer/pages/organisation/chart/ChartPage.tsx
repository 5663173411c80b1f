import './chartPage.css'
import { useMemo, useState } from 'react'

import { OWN_WALK_ATTR } from '#renderer/kit/keys/keyTargets.ts'
import { useFindKey } from '#renderer/kit/keys/useFindKey.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PageState } from '#renderer/kit/pages/PageState.tsx'
import { Menu } from '#renderer/kit/surfaces/Menu.tsx'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { levelOfFolds } from '#renderer/model/organisation/chartFolds.ts'
import {
  type ChartUnit,
  unitsHolding,
  vacanciesIn,
  wayTo,
} from '#renderer/model/organisation/chartReading.ts'
import { useScopeUp } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'

import { ChartBar } from './bar/ChartBar.tsx'
import { ChartFind } from './bar/ChartFind.tsx'
import { useChartFolds } from './bar/useChartFolds.ts'
import { DayBand, FocusBand } from './ChartBands.tsx'
import { ChartCanvas } from './ChartCanvas.tsx'
import { type ChartDrawing, ChartDrawingContext, ChartStandContext } from './chartDrawing.ts'
import type { ChartPageInputs } from './chartPageInputs.ts'
import { ChartPicture, useChartCapture, useLentChart } from './chartPicture.tsx'
import { Counts } from './Counts.tsx'
import { useChartLines } from './lines/useChartLines.ts'
import { ExceptionsPanel } from './panels/ExceptionsPanel.tsx'
import { ChartOutline } from './tree/ChartOutline.tsx'
import { OrderFoot } from './tree/OrderFoot.tsx'
import { OrgTree } from './tree/OrgTree.tsx'
import { useSiblingOrder } from './tree/useSiblingOrder.ts'
import { unitMenu } from './unitMenu.ts'
import { useChartDock } from './useChartDock.ts'
import { useChartLook } from './useChartLook.ts'
import { useChartReading } from './useChartReading.ts'
import { useChartStand } from './useChartStand.ts'
import { useUnitViews } from './useUnitViews.ts'

/** The units of a scope on a day, as a tree of boxes with an outline beside it. */
export function ChartPage(inputs: ChartPageInputs) {
  const { view, readOnly, selectedId, chosenId, onSelect, onChoose, day: looks, scopeLabel } = inputs
  const { t, language } = useStrings()
  const scope = useScopeUp()
  const { todayDay } = useParts()
  const names = usePersonNames()
  const here = useUnitViews()
  const day = view.asOf ?? todayDay
  const { chart, byUnit } = useChartReading(here, day, names.canonical)
  const folds = useChartFolds(chart, scope, view.id)
  const look = useChartLook(here, scope, view.id)

  const [pane, setPane] = useState<HTMLElement | null>(null)
  const [page, setPage] = useState<HTMLElement | null>(null)
  const [menu, openMenu] = useState<{ readonly unit: ChartUnit; readonly anchor: HTMLElement }>()
  const [isPicturing, setPicturing] = useState(false)
  const [note, setNote] = useState<string>()

  const isPicked = selectedId !== undefined || chosenId !== undefined
  const dock = useChartDock(isPicked, look.lines === 'exceptions', inputs.onDock)
  const focused = wayTo(chart.roots, look.focus ?? '').at(-1)
  const { stand, acts, goTo, current } = useChartStand({
    inputs,
    here,
    chart,
    folds,
    pane,
    focused,
    onFocus: look.setFocus,
    onTurn: dock.forgetSummary,
    openMenu: (unit, anchor) => openMenu({ unit, anchor }),
  })
  const capture = useChartCapture(pane)
  useLentChart(inputs, selectedId ?? (chosenId === undefined ? current : undefined), capture)
  useFindKey(chart.units > 0, () => page?.querySelector<HTMLElement>('.chart__find input')?.focus())

  const order = useSiblingOrder({
    here,
    day,
    scope,
    unitId: current,
    isShown: (id) => wayTo(chart.roots, id).length > 0,
    land: readOnly ? undefined : inputs.landMoves,
    scopeLabel,
  })
  const drawing = useMemo<ChartDrawing>(
    () => ({ here, day, today: todayDay, people: look.people, byUnit, scopeLabel, acts }),
    [here, day, todayDay, look.people, byUnit, scopeLabel, acts],
  )
  const findMe = () => {
    const { access } = names
    const me = access?.me
    const at = me === undefined ? undefined : unitsHolding(chart, names.canonical(me))[0]
    if (me === undefined) setNote(t('chart.findMeWho'))
    else if (at === undefined) setNote(t('chart.findMeNone', { day: formatDay(day, language) }))
    else goTo(at)
    if (at !== undefined) setNote(undefined)
  }

  const lines = useChartLines({
    organisation: here.at.organisation,
    chart,
    day,
    folded: folds.chart,
    which: look.lines,
    chosenId: stand.chosenId,
  })
  const top = useMemo(() => (focused ? [focused] : chart.roots), [focused, chart])
  const isEmpty = chart.units === 0
  const findings = [...byUnit.values()].reduce((sum, count) => sum + count, 0)
  return (
    <div ref={setPage} className="chart" {...{ [OWN_WALK_ATTR]: '' }}>
      {!isEmpty && (
        <ChartBar
          level={levelOfFolds(chart, folds.chart)}
          onLevel={folds.setLevel}
          people={look.people}
          onPeople={look.setPeople}
          lines={look.lines}
          onLines={look.setLines}
          shownDay={view.asOf}
          day={looks}
          onExport={() => setPicturing(true)}
          more={inputs.more}
        />
      )}
      {view.asOf !== undefined && !looks.looking && <DayBand day={view.asOf} onBack={looks.onChange} />}
      {focused && (
        <FocusBand
          organisation={scopeLabel(ROOT_SCOPE)}
          way={wayTo(chart.roots, focused.id)}
          onFocus={acts.focus}
        />
      )}
      {isEmpty ? (
        <PageState
          state="empty"
          title={t('chart.emptyTitle')}
          body={t('chart.emptyBody', { day: formatDay(day, language) })}
        />
      ) : (
        <div className="chart__row">
          <ChartOutline
            units={top}
            folded={folds.outline}
            onToggle={(id) => folds.toggle('outline', id)}
            current={current}
            onPick={(id) => {
              folds.show(id, 'chart')
              goTo(id)
            }}
            width={inputs.outline}
            find={
              <ChartFind
                chart={chart}
                roles={here.at.organisation.roles}
                onUnit={goTo}
                onHolder={(holder, unitId) => {
                  goTo(unitId)
                  acts.choose(holder, unitId)
                }}
                onMe={findMe}
                note={note}
              />
            }
            foot={!readOnly && <OrderFoot order={order} />}
          />
          <ChartDrawingContext value={drawing}>
            <ChartStandContext value={stand}>
              <ChartCanvas
                onPane={setPane}
                lines={lines}
                summary={
                  <button
                    type="button"
                    className="chart__summary"
                    data-guide="chart.summary"
                    aria-pressed={dock.isSummaryAsked}
                    onClick={() => {
                      onSelect()
                      onChoose()
                      dock.toggleSummary()
                    }}
                  >
                    <Counts
                      counts={{
                        units: chart.units,
                        people: chart.people,
                        vacant: vacanciesIn(chart.roots),
                        findings,
                      }}
                    />
                  </button>
                }
              >
                <OrgTree organisation={scopeLabel(ROOT_SCOPE)} roots={chart.roots} focused={focused} />
              </ChartCanvas>
            </ChartStandContext>
          </ChartDrawingContext>
          {dock.isOwnPanelUp && (
            <ExceptionsPanel
              chart={chart}
              organisation={here.at.organisation}
              day={day}
              onGoTo={goTo}
              onClose={() => look.setLines('person')}
            />
          )}
        </div>
      )}
      <Menu
        open={menu !== undefined}
        anchorEl={menu?.anchor ?? null}
        label={menu?.unit.name ?? ''}
        items={menu ? unitMenu(menu.unit, acts, here, folds.chart.has(menu.unit.id), t) : []}
        onClose={() => openMenu(undefined)}
      />
      {isPicturing && (
        <ChartPicture
          name={view.name}
          capture={capture}
          onSave={inputs.savePicture}
          onClose={() => setPicturing(false)}
        />
      )}
    </div>
  )
}
