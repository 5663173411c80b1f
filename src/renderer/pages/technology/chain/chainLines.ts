import type { LandscapeEdge } from '#renderer/model/technology/landscapeEdges.ts'

export const LINE_KINDS = ['uses', 'implied', 'runs', 'delivered'] as const

type LineKind = (typeof LINE_KINDS)[number]

export interface ChainLine {
  readonly key: string
  /** The text of an SVG path. */
  readonly path: string
  readonly kind: LineKind
  /** It ends at the card that is looked at. */
  readonly strong: boolean
  /** How many lines it stands for. */
  readonly label?: { readonly x: number; readonly y: number; readonly text: string }
}

export interface Box {
  readonly left: number
  readonly right: number
  readonly top: number
  readonly bottom: number
}

interface Measured {
  readonly edges: readonly LandscapeEdge[]
  readonly focus: string | undefined
  /** The rows and heads that are on the screen, by the keys of their cards. */
  boxOf(key: string): Box | undefined
  /** Those of the services, under which lines to platforms pass. */
  readonly services: readonly Box[]
}

const LEAST_BEND = 24
const UNDER_SERVICES = 8

/** The lines between the rows as they stand. One with an end out of sight is not drawn. */
export function chainLines({ edges, focus, boxOf, services }: Measured): readonly ChainLine[] {
  const channel = channelUnder(services)
  return edges.flatMap((edge) => {
    const { from, to, implied, count } = edge
    const [start, end] = [boxOf(from), boxOf(to)]
    if (!start || !end) return []
    const [x1, x2] = [start.right, end.left]
    const [y1, y2] = [middleOf(start), middleOf(end)]
    const passes = channel && skipsServices(edge) && channel.left > x1 && channel.right < x2
    const bend = Math.max(LEAST_BEND, (x2 - x1) / 2)
    const path = passes
      ? pathUnder(channel, { x1, y1, x2, y2 })
      : `M${x1} ${y1}C${x1 + bend} ${y1} ${x2 - bend} ${y2} ${x2} ${y2}`
    return [
      {
        key: [from, to, edge.kind, implied ? 'i' : ''].join('|'),
        path,
        kind: lineKindOf(edge),
        strong: focus !== undefined && (from === focus || to === focus),
        ...(count > 1 && { label: { x: (x1 + x2) / 2, y: (y1 + y2) / 2, text: String(count) } }),
      },
    ]
  })
}

function lineKindOf({ implied, kind }: Pick<LandscapeEdge, 'implied' | 'kind'>): LineKind {
  if (implied) return 'implied'
  if (kind === 'hostedOn') return 'runs'
  return kind === 'realises' ? 'delivered' : 'uses'
}

interface Channel {
  readonly left: number
  readonly right: number
  readonly y: number
}

function channelUnder(services: readonly Box[]): Channel | undefined {
  if (services.length === 0) return undefined
  return {
    left: Math.min(...services.map(({ left }) => left)),
    right: Math.max(...services.map(({ right }) => right)),
    y: Math.max(...services.map(({ bottom }) => bottom)) + UNDER_SERVICES,
  }
}

function skipsServices({ from, to }: LandscapeEdge): boolean {
  return to.startsWith('platform:') && !from.startsWith('platform:') && !from.startsWith('service:')
}

function pathUnder(
  { left, right, y }: Channel,
  { x1, y1, x2, y2 }: { readonly [end in 'x1' | 'x2' | 'y1' | 'y2']: number },
): string {
  const [before, after] = [(x1 + left) / 2, (right + x2) / 2]
  return `M${x1} ${y1}C${before} ${y1} ${before} ${y} ${left} ${y}H${right}C${after} ${y} ${after} ${y2} ${x2} ${y2}`
}

const middleOf = ({ top, bottom }: Box) => (top + bottom) / 2
