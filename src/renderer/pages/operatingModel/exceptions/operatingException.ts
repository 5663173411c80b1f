import type { HolderLine, LineKind, SaidLine, UnitLine } from '#renderer/model/kinds/reportingLine.ts'

/** Somebody reports otherwise than their role says, or holds a role for which their unit has no place. */
export type OperatingException = Common & (ByType | ByUnit | ByHolder | Outside)

interface Common {
  readonly key: string
  readonly roleId: string
  readonly kind: LineKind
  /** How many units it concerns. */
  readonly units: number
}

/** What a line says, and what it says it in place of. Absent is by nesting. */
interface Departure {
  readonly saysRole?: string | undefined
  readonly departsFrom?: string | undefined
}

interface ByType extends Departure {
  readonly on: 'type'
  readonly typeId: string
  readonly slotIndex: number
  readonly line: SaidLine
}

interface InUnit {
  readonly unitId: string
  readonly unitName: string
  /** The scope that keeps the record that says it. */
  readonly scope: string | undefined
}

interface ByUnit extends InUnit, Departure {
  readonly on: 'unit'
  /** The name of the unit reported to. */
  readonly saysUnit?: string | undefined
  readonly line: UnitLine
}

interface ByHolder extends InUnit, Departure {
  readonly on: 'holder'
  readonly assignmentId: string
  readonly holder: string
  readonly saysUnit: string
  readonly line: HolderLine
}

interface Outside extends InUnit {
  readonly on: 'outside'
  readonly assignmentId: string
  readonly holder: string
}
