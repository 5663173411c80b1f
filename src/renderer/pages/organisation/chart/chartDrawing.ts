import { createContext, type KeyboardEvent, use } from 'react'

import type { ChartHolder, ChartUnit } from '#renderer/model/organisation/chartReading.ts'
import type { UnitViews } from '#renderer/model/treeIndex/unitViewsHere.ts'

import type { ChartMoving } from './chartMoving.ts'

/** Which places the boxes show. */
export const CHART_PEOPLE = ['leaders', 'required', 'all'] as const

export type ChartPeople = (typeof CHART_PEOPLE)[number]

/** What all boxes of a chart read. It stays the same while a person picks, folds and moves about. */
export interface ChartDrawing {
  readonly here: UnitViews
  readonly day: string
  readonly today: string
  readonly people: ChartPeople
  nameOfScope(path: string): string
  /** Whether the person may say who holds a role in a unit. */
  mayStaff(unitId: string, roleId: string): boolean
  /** Whether units may be made here and moved. */
  readonly mayArrange: boolean
  readonly acts: ChartActs
}

/** What a press on a box does. */
export interface ChartActs {
  pick(unitId: string): void
  /** Where the unit is kept. */
  open(unitId: string): void
  choose(holder: ChartHolder, unitId: string): void
  /** Shows its branch alone; without a unit the whole again. */
  focus(unitId?: string): void
  toggle(unitId: string): void
  press(unitId: string, event: KeyboardEvent): void
  openMenu(unit: ChartUnit, anchor: HTMLElement): void
  /** Asks who takes a vacant place. */
  fill(unitId: string, roleId: string, anchor: HTMLElement): void
  /** Asks for a new unit in this one. */
  addInside(unitId: string): void
  /** Asks where a unit is to go, with a parent proposed. */
  move(unitId: string, parentId?: string): void
  /** While a unit moves: chooses where to. */
  chooseTarget(unitId: string): void
}

/** Where the person is on the chart, which changes with every press. */
export interface ChartStand {
  readonly pickedId?: string | undefined
  /** The assignment chosen. */
  readonly chosenId?: string | undefined
  /** The units above the one picked. */
  readonly above: ReadonlySet<string>
  /** The unit at which the tab key stops. */
  readonly tabStop?: string | undefined
  readonly folded: ReadonlySet<string>
  readonly locatedId?: string | undefined
  readonly moving?: ChartMoving | undefined
}

export const ChartDrawingContext = createContext<ChartDrawing | undefined>(undefined)
export const ChartStandContext = createContext<ChartStand | undefined>(undefined)

export function useChartDrawing(): ChartDrawing {
  const drawing = use(ChartDrawingContext)
  if (!drawing) throw new Error('no chart is around this part of the screen')
  return drawing
}

export function useChartStand(): ChartStand {
  const stand = use(ChartStandContext)
  if (!stand) throw new Error('no chart is around this part of the screen')
  return stand
}
