import { LINE_KINDS } from '#shared/vocabulary.ts'

export type LineKind = (typeof LINE_KINDS)[number]

interface Window {
  readonly from?: string
  readonly until?: string
}

/** What a role, or a slot of a unit type, says of whom its holders report to. */
export interface SaidLine extends Window {
  /** Absent on a slot only: the line follows how the units nest. */
  readonly role?: string
  readonly kind: LineKind
  /** To that role in the same unit. */
  readonly within?: true
}

/** A line of a unit of its own, in place of what the operating model says. */
export interface UnitLine extends Window {
  /** The role whose holders report. */
  readonly role: string
  readonly kind: LineKind
  /** Absent when the line follows how the units nest. */
  readonly to?: LineTarget
}

/** A line that one holder has for themselves. */
export interface HolderLine extends Window {
  readonly kind: LineKind
  readonly to: LineTarget
}

export interface LineTarget {
  /** The scope that keeps the unit; the empty text is the organisation. */
  readonly scope: string
  readonly unit: string
  readonly role: string
  /** One holder there, by their id in the register; absent is whoever holds the role. */
  readonly person?: string
}

/** A role that units hold, and by how many people. */
export interface Slot {
  readonly role: string
  readonly min: number
  readonly max?: number
  readonly reportsTo?: readonly SaidLine[]
}
