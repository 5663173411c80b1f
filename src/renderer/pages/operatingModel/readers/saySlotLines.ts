import type { LineKind, SaidLine } from '#renderer/model/kinds/reportingLine.ts'
import type { UnitType } from '#renderer/model/kinds/unitType.ts'
import { lineSaidOf } from '#renderer/model/organisation/saidLines.ts'

import { setSlots, slotsReporting } from '../edits/slotEdits.ts'
import type { OperatingParts } from '../operatingParts.ts'

interface SlotLine {
  readonly type: UnitType
  /** The place of the slot among those of its type. */
  readonly at: number
  readonly kind: LineKind
}

/** Writes the lines that a slot says, of which that of one kind has changed. Answers why they may not become so. */
export function saySlotLines(
  { model, refuseLine, write }: Pick<OperatingParts, 'model' | 'refuseLine' | 'write'>,
  { type, at, kind }: SlotLine,
  lines: readonly SaidLine[],
): string | undefined {
  const roleId = type.slots[at]!.role
  const slots = slotsReporting(type.slots, at, lines)
  // Without a line of its own the slot follows its role, which may close a loop here as well.
  const holds = lineSaidOf(
    kind,
    { reportsTo: lines },
    model.roles.find(({ id }) => id === roleId),
  )
  const refused = refuseLine({ on: 'slot', type, slots, roleId, said: holds ? [holds] : [] })
  if (refused === undefined) write(setSlots(type, slots))
  return refused
}
