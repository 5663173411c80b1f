import { linesInto, linesSaid } from '#renderer/model/organisation/saidLines.ts'

import type { OperatingItem, OperatingModel } from '../operatingModel.ts'
import type { SitsInEdge } from './laneLines.ts'
import type { Chip, RoleLine } from './roleLines.ts'

export type Look = 'plain' | 'picked' | 'lit' | 'dim'

/** How everything in the structure looks beside what is picked. */
export interface Looks {
  type(id: string): Look
  readonly organisation: Look
  role(chip: Chip): Look
  line(edge: SitsInEdge): Look
  /** The reporting lines that are drawn. */
  readonly roleLines: readonly RoleLine[]
}

const PLAIN: Looks = {
  type: () => 'plain',
  organisation: 'plain',
  role: () => 'plain',
  line: () => 'plain',
  roleLines: [],
}

/** `chip` is where a role was pressed; a role picked elsewhere is picked in every card. */
export function pickLooks(
  model: OperatingModel,
  picked: OperatingItem | undefined,
  chip: Chip | undefined,
  lines: readonly RoleLine[],
): Looks {
  if (picked?.kind === 'unitType') return typeLooks(model, picked.item.id)
  if (picked?.kind !== 'role') return PLAIN
  return chip ? chipLooks(chip, lines) : roleLooks(model, picked.item.id, lines)
}

const isSame = (one: Chip, other: Chip) => one.roleId === other.roleId && one.typeId === other.typeId

function chipLooks(chip: Chip, lines: readonly RoleLine[]): Looks {
  const drawn = lines.filter(({ from, to }) => isSame(from, chip) || isSame(to, chip))
  const far = drawn.map(({ from, to }) => (isSame(from, chip) ? to : from))
  return {
    ...PLAIN,
    organisation: 'dim',
    type(id) {
      if (id === chip.typeId) return 'picked'
      return far.some(({ typeId }) => typeId === id) ? 'lit' : 'dim'
    },
    role(each) {
      if (isSame(each, chip)) return 'picked'
      return far.some((other) => isSame(other, each)) ? 'lit' : 'plain'
    },
    roleLines: drawn,
  }
}

function roleLooks({ unitTypes, roles }: OperatingModel, id: string, lines: readonly RoleLine[]): Looks {
  const slots = unitTypes.flatMap((type) => type.slots).filter(({ role }) => role === id)
  const sayers = [...roles.filter((role) => role.id === id), ...slots]
  const lit = new Set([
    ...sayers.flatMap(({ reportsTo }) => linesSaid(reportsTo)).map(({ role }) => role),
    ...linesInto(unitTypes, roles, id).map(({ from }) => from),
  ])
  const holding = new Set(
    unitTypes.filter((type) => type.slots.some(({ role }) => role === id)).map((type) => type.id),
  )
  return {
    ...PLAIN,
    organisation: 'dim',
    type: (typeId) => (holding.has(typeId) ? 'lit' : 'dim'),
    role({ roleId }) {
      if (roleId === id) return 'picked'
      return lit.has(roleId) ? 'lit' : 'plain'
    },
    roleLines: lines.filter(({ from, to }) => from.roleId === id || to.roleId === id),
  }
}

function typeLooks({ unitTypes }: OperatingModel, id: string): Looks {
  const type = unitTypes.find((each) => each.id === id)
  const near = new Set([
    ...(type?.within ?? []),
    ...unitTypes.filter(({ within }) => within.includes(id)).map((each) => each.id),
  ])
  const lit = new Set(type?.slots.map(({ role }) => role))
  return {
    type(other) {
      if (other === id) return 'picked'
      return near.has(other) ? 'lit' : 'dim'
    },
    organisation: type?.top ? 'lit' : 'dim',
    role: ({ roleId }) => (lit.has(roleId) ? 'lit' : 'plain'),
    line: (edge) => (edge.type === id || edge.sitsIn === id ? 'lit' : 'dim'),
    roleLines: [],
  }
}
