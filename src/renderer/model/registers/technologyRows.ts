import { byId, byName } from '#shared/order.ts'

import type { Finding } from '../checks/finding.ts'
import type { PlatformArchetype } from '../kinds/relation.ts'
import { grouped } from '../lists/grouped.ts'
import type { IndexEntry } from '../treeIndex/indexEntry.ts'
import type { RelationRow, TreeIndex } from '../treeIndex/treeIndex.ts'
import { distinct, type Named, type RegisterRecord, registerReading } from './registerRecords.ts'

/** A platform or a platform service in the register of the whole organisation. */
export interface TechnologyRow extends RegisterRecord, Pick<IndexEntry, 'declarations'> {
  readonly kind: 'platform' | 'platformService'
  readonly maintainers: readonly Named[]
  /** How many applications use a service, and in how many scopes that is said. */
  readonly consumers: { readonly applications: number; readonly scopes: number }
  /** The platforms that deliver a service. */
  readonly realisedBy: readonly Named[]
  /** The services that a platform delivers. */
  readonly realises: readonly Named[]
  /** How much runs on a platform and on those below it. */
  readonly hosts: number
  readonly shared?: true
  readonly platformArchetype?: PlatformArchetype
  readonly partOf?: Named
  /** What a platform delivers, or else the nearest platform above it. */
  readonly service?: Named
}

/** The platforms and services, with what holds of them on a day. */
export function technologyRows(
  index: TreeIndex,
  findings: readonly Finding[],
  day: string,
): readonly TechnologyRow[] {
  const { record, named, rowsTo, sourcesTo, targetsFrom } = registerReading(index, findings, day)
  const ofKind = (kind: TechnologyRow['kind']) => index.entries().filter((entry) => entry.kind === kind)
  const common = (entry: IndexEntry) => ({
    ...record(entry),
    declarations: entry.declarations,
    maintainers: sourcesTo(entry.id, 'assigned'),
  })

  const services = ofKind('platformService').map((entry): TechnologyRow => ({
    ...common(entry),
    kind: 'platformService',
    consumers: consumersIn(index, rowsTo(entry.id, 'uses')),
    realisedBy: sourcesTo(entry.id, 'realises'),
    realises: [],
    hosts: 0,
    ...(entry.shared && { shared: true }),
  }))

  const found = ofKind('platform')
  const below = grouped(found, (entry) => platformsAbove(index, entry))
  const platforms = found.map((entry): TechnologyRow => {
    const { id, parentId, platformArchetype = 'service' } = entry
    const realises = targetsFrom(id, 'realises')
    const above = platformsAbove(index, entry).flatMap((platform) => targetsFrom(platform, 'realises'))
    const [service] = [...realises, ...above]
    const withBelow = [id, ...(below.get(id) ?? []).map((platform) => platform.id)]
    const hosted = withBelow.flatMap((platform) => sourcesTo(platform, 'hostedOn').map((each) => each.id))
    return {
      ...common(entry),
      kind: 'platform',
      consumers: { applications: 0, scopes: 0 },
      realisedBy: [],
      realises,
      hosts: distinct(hosted).length,
      platformArchetype,
      ...(parentId !== undefined && index.lookup(parentId) && { partOf: named(parentId) }),
      ...(service && { service }),
    }
  })
  return [...services, ...platforms].toSorted(
    (one, other) => byName(one.name, other.name) || byId(one.id, other.id),
  )
}

/** The nearest first; platforms in a circle end the walk. */
function platformsAbove(index: TreeIndex, { id, parentId }: IndexEntry): readonly string[] {
  const above: string[] = []
  let next = parentId
  while (next !== undefined && next !== id && !above.includes(next)) {
    const entry = index.lookup(next)
    if (entry?.kind !== 'platform') break
    above.push(next)
    next = entry.parentId
  }
  return above
}

function consumersIn(index: TreeIndex, rows: readonly RelationRow[]): TechnologyRow['consumers'] {
  const applications = rows.map(({ relation: { sourceId } }) => {
    const source = index.lookup(sourceId)
    return (source?.kind === 'component' && source.parentId) || sourceId
  })
  return {
    applications: distinct(applications).length,
    scopes: distinct(rows.map(({ scope }) => scope)).length,
  }
}
