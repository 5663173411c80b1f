import { recordsById } from '#renderer/model/kinds/remembered.ts'
import type { LineKind } from '#renderer/model/kinds/reportingLine.ts'
import type { UnitType } from '#renderer/model/kinds/unitType.ts'
import { linesHolding } from '#renderer/model/organisation/saidLines.ts'
import { typesHolding } from '#renderer/model/organisation/slots.ts'
import type { UnitTypeLanes } from '#renderer/model/organisation/unitTypeLanes.ts'

import type { OperatingModel } from '../operatingModel.ts'

/** A role in the card of a unit type. */
export interface Chip {
  readonly typeId: string
  readonly roleId: string
}

/** That whoever holds a role in one type reports to a role in another, or in the same one. */
export interface RoleLine {
  readonly key: string
  readonly kind: LineKind
  readonly source: 'role' | 'type'
  readonly within: boolean
  /** Several types could be meant. */
  readonly ambiguous: boolean
  readonly from: Chip
  readonly to: Chip
}

export function roleLines({ laneOf }: UnitTypeLanes, { unitTypes, roles }: OperatingModel): RoleLine[] {
  const drawn = unitTypes.filter(({ id }) => laneOf.has(id))
  const roleBy = recordsById(roles)
  return drawn.flatMap((type) =>
    type.slots.flatMap((slot) =>
      linesHolding(slot, roleBy.get(slot.role)).flatMap((line): RoleLine[] => {
        const { targets, ambiguous } = reached(drawn, type, slot.role, line)
        return targets.map((target) => ({
          key: `${type.id}/${slot.role}/${line.kind}>${target.id}`,
          kind: line.kind,
          source: line.source,
          within: target === type,
          ambiguous,
          from: { typeId: type.id, roleId: slot.role },
          to: { typeId: target.id, roleId: line.role },
        }))
      }),
    ),
  )
}

/** The types whose units a line leads to: those above that hold the role, else any that does. */
function reached(
  drawn: readonly UnitType[],
  type: UnitType,
  ownRole: string,
  line: { readonly role: string; readonly within?: true },
): { readonly targets: readonly UnitType[]; readonly ambiguous: boolean } {
  const isItself = line.role === ownRole
  const holding = typesHolding(drawn, line.role)
  if (line.within) {
    return { targets: isItself ? [] : holding.filter((each) => each === type), ambiguous: false }
  }
  const over = above(drawn, type.id)
  const up = holding.filter((each) => over.has(each.id))
  if (up.length > 0) return { targets: up, ambiguous: false }
  const anywhere = holding.filter((each) => !isItself || each !== type)
  return { targets: anywhere, ambiguous: anywhere.length > 1 }
}

/** The types in which a type may sit, and those in which they may. */
function above(types: readonly UnitType[], typeId: string): ReadonlySet<string> {
  const within = new Map(types.map((type) => [type.id, type.within]))
  const met = new Set([typeId])
  for (const id of met) for (const over of within.get(id) ?? []) met.add(over)
  met.delete(typeId)
  return met
}
