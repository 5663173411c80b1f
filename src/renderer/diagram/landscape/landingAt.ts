import { domainGroupForPoint, domainGroupRectMap } from '#renderer/geometry/domainGroups.ts'
import type { Point } from '#renderer/geometry/rectangles.ts'
import { zoneForPoint } from '#renderer/geometry/zones.ts'
import type { Member, StoredDiagram } from '#renderer/model/kinds/diagram.ts'

/** The band and the group in which a card lands. Only landscapes have any. */
export type CardLanding = Pick<Member, 'group' | 'zone'>

/** A card belongs to the band on which its middle lies, and in the landscape to the group around it. */
export function landingAt(diagram: StoredDiagram, centre: Point): CardLanding {
  if (diagram.kind !== 'layer7') return {}
  const zone = zoneForPoint(centre, diagram.geometry ?? {})
  const group = zone === 'landscape' ? groupAt(diagram, centre) : undefined
  return { zone, ...(group !== undefined && { group }) }
}

export function groupAt({ kind, geometry }: StoredDiagram, point: Point): string | undefined {
  return kind === 'layer7' ? domainGroupForPoint(point, domainGroupRectMap(geometry?.groups)) : undefined
}
