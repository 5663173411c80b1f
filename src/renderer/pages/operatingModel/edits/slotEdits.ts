import type { Command } from '#renderer/model/commands/command.ts'
import { plainCommands } from '#renderer/model/commands/plainFamily.ts'
import type { SaidLine, Slot } from '#renderer/model/kinds/reportingLine.ts'
import type { UnitType } from '#renderer/model/kinds/unitType.ts'

export function setSlots({ id }: UnitType, slots: readonly Slot[]): Command {
  return plainCommands('unitTypes').update(id, { slots })
}

export function addSlot(type: UnitType, role: string): Command {
  return setSlots(type, [...type.slots, { role, min: 0, max: 1 }])
}

export function removeSlot(type: UnitType, at: number): Command {
  return setSlots(type, type.slots.toSpliced(at, 1))
}

/** How many people a slot is for. A `max` that is named without a value takes the bound away. */
export function setSlot(
  type: UnitType,
  at: number,
  change: { readonly min?: number; readonly max?: number | undefined },
): Command {
  return setSlots(
    type,
    changed(type.slots, at, (slot) => {
      const min = Math.max(0, Math.trunc(change.min ?? slot.min))
      const max = Object.hasOwn(change, 'max') ? change.max : slot.max
      const { max: _before, ...rest } = slot
      return { ...rest, min, ...(max !== undefined && { max: Math.max(min, Math.trunc(max)) }) }
    }),
  )
}

/** The slots of a type, one of them with these lines of its own in place of those that it had. */
export function slotsReporting(
  slots: readonly Slot[],
  at: number,
  lines: readonly SaidLine[],
): readonly Slot[] {
  return changed(slots, at, (slot) => reporting(slot, lines))
}

/** A slot or a role with these lines; without any it says nothing of whom it reports to. */
export function reporting<R extends { readonly reportsTo?: readonly SaidLine[] }>(
  { reportsTo: _before, ...rest }: R,
  lines: readonly SaidLine[],
) {
  return { ...rest, ...(lines.length > 0 && { reportsTo: lines }) }
}

function changed(slots: readonly Slot[], at: number, change: (slot: Slot) => Slot): readonly Slot[] {
  return slots.map((slot, index) => (index === at ? change(slot) : slot))
}
