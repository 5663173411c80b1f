import { createContext, use } from 'react'

import type { AxisView } from './axisView.ts'

/** What the rows of an axis draw their bars and marks by. */
interface Axis {
  readonly view: AxisView
  /** Of the ruler, in pixels; 0 until it is measured. */
  readonly width: number
}

export const AxisContext = createContext<Axis>({ view: { start: '2000-01-01', days: 365 }, width: 0 })

export const useAxis = (): Axis => use(AxisContext)
