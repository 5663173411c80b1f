import { type KeyboardEvent, useEffect, useEffectEvent, useMemo, useState } from 'react'

import { claimKey } from '#renderer/kit/keys/keyClaims.ts'
import { useLocated } from '#renderer/kit/pages/useLocated.ts'
import { useSelectRequest } from '#renderer/kit/pages/useSelectRequest.ts'
import { type ChartUnit, type OrgChart, wayTo } from '#renderer/model/organisation/chartReading.ts'
import type { UnitViews } from '#renderer/model/treeIndex/unitViewsHere.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'
import { useSteady } from '#renderer/shell/places/useSteady.ts'

import type { ChartFolds } from './bar/useChartFolds.ts'
import type { ChartActs, ChartStand } from './chartDrawing.ts'
import type { ChartPageInputs } from './chartPageInputs.ts'
import { boxesOn } from './connectors/measuredBoxes.ts'
import { type ChartStep, chartKey, stepInTree } from './tree/chartKeys.ts'
import { useChartMove } from './useChartMove.ts'

interface WaysGiven extends Pick<ChartActs, 'addInside' | 'fill' | 'openMenu'> {
  readonly inputs: ChartPageInputs
  readonly here: UnitViews
  readonly chart: OrgChart
  readonly folds: ChartFolds
  readonly pane: HTMLElement | null
  readonly focused: ChartUnit | undefined
  onFocus(unitId?: string): void
  /** The person turns to a unit or a holder, and away from what the whole chart says. */
  onTurn(): void
}

/** Where the person is on the chart, and the ways to other units. */
export function useChartWays(given: WaysGiven) {
  const { inputs, here, chart, folds, pane, focused } = given
  const { selectedId, chosenId, onSelect, onChoose } = inputs
  const { moves } = useParts()
  const [went, setWent] = useState<string>()
  const [roved, rove] = useState<string>()

  const isOn = (id: string | undefined): id is string => id !== undefined && wayTo(chart.roots, id).length > 0
  const current = [selectedId, went].find(isOn)
  // A unit that another scope keeps cannot be selected in this one, so the chart alone holds it.
  const isForeign = selectedId === undefined && chosenId === undefined && isOn(went) && !here.heldHere(went)
  const pickedId = selectedId ?? (isForeign ? went : undefined)
  const top = focused ? [focused] : chart.roots
  const tabStop = [roved, current].find((id) => wayTo(top, id ?? '').length > 0) ?? top[0]?.id

  const { locatedId, locate } = useLocated(pane, (id) => {
    if (here.heldHere(id)) onSelect(id)
  })
  const goTo = (id: string) => {
    given.onTurn()
    if (focused && wayTo([focused], id).length === 0) given.onFocus()
    setWent(id)
    rove(undefined)
    if (!here.heldHere(id)) onSelect()
    folds.show(id)
    locate(id)
  }
  /** The first unit brings the pane with it. */
  const drawn = useLatest(pane)
  const turnTo = (id: string) => {
    rove(id)
    requestAnimationFrame(() => {
      const name =
        drawn.current &&
        boxesOn(drawn.current).get(id)?.querySelector<HTMLElement>('.kit-card__name > button')
      name?.focus({ preventScroll: true })
      name?.scrollIntoView({ block: 'nearest', inline: 'nearest' })
    })
  }
  /** After a dialog or panel that is gone, with the focus that was in it. */
  const arriveAt = (id: string) => {
    goTo(id)
    turnTo(id)
  }
  useSelectRequest(inputs.asked, chart.units > 0 ? isOn : undefined, (id) => {
    goTo(id)
    inputs.onAnswered()
  })
  const { moving, plan, start, stop } = useChartMove(inputs, here, arriveAt)

  // Otherwise the person chosen before would be back once the unit is let go.
  const endChoice = useEffectEvent(() => {
    if (chosenId !== undefined) onChoose()
  })
  useEffect(() => {
    if (selectedId !== undefined) endChoice()
  }, [selectedId])

  const pick = (id: string) => {
    given.onTurn()
    setWent(id)
    rove(undefined)
    if (here.heldHere(id)) return onSelect(id)
    onChoose()
    return goTo(id)
  }
  const press = (id: string, event: KeyboardEvent) => {
    const key = chartKey(event)
    if (!key || moving) return
    claimKey(event)
    if (key === 'move') return start?.(id)
    if (key === 'focus') return given.onFocus(id)
    const step = (way: ChartStep) => stepInTree(top, folds.chart, id, way)
    const next = key === 'pick' ? (id === current ? step('down') : id) : step(key)
    if (next === undefined) return
    if (key === 'pick') pick(next)
    turnTo(next)
  }
  const open = (id: string) => {
    const scope = here.scopeOf(id)
    if (here.heldHere(id)) onSelect(id)
    else if (scope !== undefined) moves.go({ scope, page: 'element', id })
  }

  const acts = useSteady<ChartActs>({
    pick,
    press,
    open,
    choose({ assignment }) {
      given.onTurn()
      // What the outline offers to move is the unit of whoever is looked at.
      setWent(assignment.unitId)
      onSelect()
      onChoose(assignment.id)
    },
    focus(id) {
      given.onFocus(id)
      if (id === undefined) return
      setWent(id)
      folds.show(id, 'chart', 'outline')
    },
    toggle: (id) => folds.toggle('chart', id),
    openMenu: given.openMenu,
    fill: given.fill,
    addInside: given.addInside,
    move(id, parentId) {
      // Anything can be dropped on a box.
      if (isOn(id)) start?.(id, parentId)
    },
    chooseTarget: plan.setParent,
  })

  const above = useMemo(
    () =>
      new Set(
        wayTo(chart.roots, pickedId ?? '')
          .slice(0, -1)
          .map(({ id }) => id),
      ),
    [chart, pickedId],
  )
  const chosen = selectedId === undefined ? chosenId : undefined
  const folded = folds.chart
  const stand = useMemo<ChartStand>(
    () => ({ pickedId, chosenId: chosen, above, tabStop, folded, locatedId, moving }),
    [pickedId, chosen, above, tabStop, folded, locatedId, moving],
  )
  return { stand, acts, goTo, arriveAt, current, move: { plan, stop } }
}
