import { byId } from '#shared/order.ts'

import {
  ancestorPlatforms,
  descendantPlatforms,
  platformParentOf,
  type PlatformTree,
} from '../elements/hosting.ts'
import { isContainerLine } from '../elements/landings.ts'
import { type PlatformArchetype, type Relation, type RelationType } from '../kinds/relation.ts'
import { recordsById } from '../kinds/remembered.ts'
import { grouped } from '../lists/grouped.ts'
import type { LandscapeOptions } from './landscape.ts'
import { platformList } from './landscapeLists.ts'
import { whatIsThere } from './landscapeRows.ts'
import {
  namedInOrder,
  endsOf,
  type Landscape,
  type Named,
  type ReportEnd,
  withEachLineOnce,
} from './reportEnds.ts'
import { technologyLandscape } from './technologyLandscape.ts'

/** What depends on a platform, and would be left standing if it went. */
export interface PlatformReport {
  readonly platform: ReportEnd & { readonly platformArchetype: PlatformArchetype }
  readonly children: readonly ReportEnd[]
  /** The platforms above it, the nearest first. */
  readonly standsOn: readonly ReportEnd[]
  readonly hosted: readonly PlatformEnd[]
  /** What uses it without a service in between. */
  readonly users: readonly PlatformEnd[]
  readonly standing: readonly StandingEnd[]
  readonly applications: readonly string[]
  readonly landings: readonly PlatformLanding[]
  readonly counts: { readonly [of in 'applications' | 'hosted' | 'landings' | 'users']: number }
}

interface PlatformEnd extends ReportEnd {
  /** That a component belongs to. */
  readonly application?: Named
  /** The platform below the reported one on which it stands. */
  readonly place?: Named
}

export interface StandingEnd {
  readonly end: PlatformEnd
  readonly how: 'binds' | 'container' | 'runs' | 'through'
  /** The service through which an application comes. */
  readonly via?: Named
}

/** A line that ends at something hosted there. */
interface PlatformLanding {
  readonly relation: Relation
  readonly source: PlatformEnd
  readonly target: PlatformEnd
  readonly on: PlatformEnd
  /** The interface of which it is a part. */
  readonly partOf?: { readonly id: string; readonly label?: string }
}

/** Nothing for a platform that the model does not hold. */
export function platformReport(
  model: Landscape,
  platformId: string,
  given: LandscapeOptions = {},
): PlatformReport | undefined {
  const held = recordsById(model.elements)
  const platform = held.get(platformId)
  if (!platform) return undefined

  const { describe } = given
  const tree: PlatformTree = given.tree ?? { parentOf: (id) => describe?.(id)?.parentId }
  const options = { ...withEachLineOnce(model, given), tree }
  const { relations, isGone } = whatIsThere(model, options)
  const { named, end, applicationOf } = endsOf(model, options)

  const below = descendantPlatforms(model.elements, platformId, tree)
  const about = new Set([platformId, ...below.map(({ id }) => id)])

  function endAt(id: string, on?: string): PlatformEnd {
    const application = applicationOf(id)
    return {
      ...end(id),
      ...(application !== undefined && { application: named(application) }),
      ...(on !== undefined && on !== platformId && held.has(on) && { place: named(on) }),
    }
  }
  function endsBy(type: RelationType): readonly PlatformEnd[] {
    const rows = relations.filter((row) => row.type === type && about.has(row.targetId))
    const bySource = grouped(rows, ({ sourceId }) => [sourceId])
    return Array.from(bySource, ([id, [{ targetId }]]) => endAt(id, targetId)).toSorted(namedInOrder)
  }
  const hosted = endsBy('hostedOn')
  const users = endsBy('uses')

  const landscape = technologyLandscape(model, { id: '', name: '' }, options)
  const leaning = platformList(landscape).find(({ node }) => node.id === platformId)?.node.standing ?? []
  const applications = [...new Set(leaning.map(({ applicationId }) => applicationId))]
  const standing: readonly StandingEnd[] = [
    ...hosted.map((each) => ({
      end: each,
      how: each.application ? ('container' as const) : ('runs' as const),
    })),
    ...users.map((each) => ({ end: each, how: 'binds' as const })),
    ...leaning.flatMap(({ applicationId, how, on, via }) =>
      how === 'through' && via !== undefined ? [{ end: endAt(applicationId, on), how, via: named(via) }] : [],
    ),
  ]
  const landings = landingsOn(relations, hosted)
  return {
    platform: {
      ...end(platformId),
      // A copy may say what its own scope no longer does.
      platformArchetype: describe?.(platformId)?.platformArchetype ?? platform.platformArchetype ?? 'service',
    },
    children: below
      .filter((each) => platformParentOf(each, tree) === platformId && !isGone(each.id))
      .map(({ id }) => end(id))
      .toSorted(namedInOrder),
    standsOn: ancestorPlatforms(model.elements, platformId, tree).map(({ id }) => end(id)),
    hosted,
    users,
    standing: eachOnce(standing).toSorted((one, other) => namedInOrder(one.end, other.end)),
    applications,
    landings,
    counts: {
      hosted: hosted.length,
      users: users.length,
      landings: landings.length,
      applications: applications.length,
    },
  }

  function landingsOn(rows: readonly Relation[], ends: readonly PlatformEnd[]): readonly PlatformLanding[] {
    const hosting = recordsById(ends)
    const byRow = recordsById(rows)
    return rows
      .flatMap((relation): PlatformLanding[] => {
        const { sourceId, targetId, refines } = relation
        const on = hosting.get(sourceId) ?? hosting.get(targetId)
        if (!on || !isContainerLine(relation, held)) return []
        const label = refines === undefined ? undefined : byRow.get(refines)?.label
        return [
          {
            relation,
            source: endAt(sourceId),
            target: endAt(targetId),
            on,
            ...(refines !== undefined && { partOf: { id: refines, ...(label && { label }) } }),
          },
        ]
      })
      .toSorted(
        (one, other) =>
          namedInOrder(one.source, other.source) ||
          namedInOrder(one.target, other.target) ||
          byId(one.relation.id, other.relation.id),
      )
  }
}

function eachOnce(standing: readonly StandingEnd[]): StandingEnd[] {
  const alike = grouped(standing, ({ end, how, via }) => [JSON.stringify([end.id, how, via?.id])])
  return Array.from(alike.values(), ([first]) => first)
}
