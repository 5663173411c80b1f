import type { UnitTypeLanes } from '#renderer/model/organisation/unitTypeLanes.ts'

/** In pixels, from the corner of the drawing. */
export interface Box {
  readonly left: number
  readonly top: number
  readonly right: number
  readonly bottom: number
}

/** That a type sits in another, or at the top. */
export type SitsInEdge = UnitTypeLanes['sitsIn'][number]

export interface LaneShape {
  readonly edge: SitsInEdge
  /** To the next lane, past one along a rail over all lanes, or back. */
  readonly shape: 'next' | 'rail' | 'loop'
  readonly rail?: number
}

export interface LaneLine extends LaneShape {
  readonly key: string
  readonly d: string
}

/** A line meets a card this far below its top. */
const ANCHOR = 16
const RAIL_TOP = 4
const RAIL_STEP = 5
const BEND = 8
/** How far a line runs out of a card before it turns. */
const OUT = 18

export function shapes({ sitsIn, laneOf }: UnitTypeLanes): LaneShape[] {
  let rails = 0
  return sitsIn.flatMap((edge): LaneShape[] => {
    const from = edge.sitsIn === undefined ? 0 : laneOf.get(edge.sitsIn)
    const to = laneOf.get(edge.type)
    if (from === undefined || to === undefined) return []
    if (edge.loop && edge.sitsIn === edge.type) return [{ edge, shape: 'loop' }]
    if (edge.loop) return [{ edge, shape: 'loop', rail: rails++ }]
    return to - from > 1 ? [{ edge, shape: 'rail', rail: rails++ }] : [{ edge, shape: 'next' }]
  })
}

/** The height over the lanes in which the rails lie. */
export function railBand(drawn: readonly LaneShape[]): number {
  const rails = drawn.filter(({ rail }) => rail !== undefined).length
  return Math.max(12, RAIL_TOP + RAIL_STEP * rails + 6)
}

/** The lines between the cards that are there. The card of the organisation has no id. */
export function laneLines(
  drawn: readonly LaneShape[],
  boxOf: (id: string | undefined) => Box | undefined,
): LaneLine[] {
  return drawn.flatMap((shape) => {
    const { sitsIn, type } = shape.edge
    const [from, to] = [boxOf(sitsIn), boxOf(type)]
    return from && to ? [{ ...shape, key: `${sitsIn ?? ''}>${type}`, d: pathOf(shape, from, to) }] : []
  })
}

function pathOf({ shape, rail }: LaneShape, from: Box, to: Box): string {
  if (shape === 'next') return across(from, to)
  if (rail === undefined) return toItself(from)
  const height = RAIL_TOP + rail * RAIL_STEP
  return shape === 'rail' ? alongRail(from, to, height) : backUp(from, to, height)
}

const meets = ({ top }: Box) => top + ANCHOR

function across(from: Box, to: Box): string {
  const bow = Math.max(24, (to.left - from.right) / 2)
  const turn = from.right + bow
  return `M${from.right},${meets(from)}C${turn},${meets(from)} ${turn},${meets(to)} ${to.left},${meets(to)}`
}

function alongRail(from: Box, to: Box, rail: number): string {
  const [x, y] = [from.right, meets(from)]
  const up = `Q${x + OUT},${y} ${x + OUT},${y - BEND}V${rail + BEND}Q${x + OUT},${rail} ${x + 2 * OUT},${rail}`
  return `M${x},${y}${up}${downTo(to.left, -OUT, meets(to), rail)}`
}

function backUp(from: Box, to: Box, rail: number): string {
  const [x, y] = [from.right, meets(from)]
  return `M${x},${y}C${x + OUT},${y} ${x + OUT},${rail} ${x + OUT},${rail}${downTo(to.right, OUT, meets(to), rail)}`
}

/** Along the rail until just before the side of a card, and down into it. */
function downTo(side: number, out: number, y: number, rail: number): string {
  const x = side + out
  return `H${x + out}Q${x},${rail} ${x},${rail + BEND}V${y - BEND}Q${x},${y} ${side},${y}`
}

function toItself(box: Box): string {
  const [x, y] = [box.right, meets(box)]
  return `M${x},${y - 6}C${x + 22},${y - 16} ${x + 22},${y + 16} ${x},${y + 6}`
}
