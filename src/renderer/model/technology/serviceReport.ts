import { byId } from '#shared/order.ts'

import { livenessOf } from '../elements/liveness.ts'
import type { Relation, RelationType } from '../kinds/relation.ts'
import { recordsById } from '../kinds/remembered.ts'
import { isDay } from '../kinds/storedDays.ts'
import { grouped } from '../lists/grouped.ts'
import type { LandscapeOptions } from './landscape.ts'
import { applicationList } from './landscapeLists.ts'
import {
  namedInOrder,
  endsOf,
  type Landscape,
  type Named,
  type ReportEnd,
  withEachLineOnce,
} from './reportEnds.ts'
import { technologyLandscape } from './technologyLandscape.ts'

/** What depends on a platform service, and would be stranded if it were withdrawn. */
export interface ServiceReport {
  readonly service: ReportEnd & { readonly shared: boolean; readonly retiredOn?: string }
  readonly maintainers: readonly ReportEnd[]
  readonly realisedBy: readonly ReportEnd[]
  readonly consumers: readonly ServiceConsumer[]
  /** Applications that run on a platform which delivers it; nobody said that they use it. */
  readonly comesWithHosting: readonly ReportEnd[]
  /** Where the consumers are kept that are not of this scope. */
  readonly scopes: readonly string[]
  /** The consumers that still use it on the day on which it goes. */
  readonly stranded: readonly ServiceConsumer[]
  readonly counts: {
    readonly [of in 'comesWithHosting' | 'consumers' | 'maintainers' | 'realisedBy' | 'stranded']: number
  }
}

/** An application that uses the service, itself or through a component. */
interface ServiceConsumer extends ReportEnd {
  readonly relationId: string
  readonly via?: Named
}

/** Nothing for a service that the model does not hold. */
export function serviceReport(
  model: Landscape,
  serviceId: string,
  given: LandscapeOptions = {},
): ServiceReport | undefined {
  const service = recordsById(model.elements).get(serviceId)
  if (!service) return undefined

  const options = withEachLineOnce(model, given)
  const { elsewhere = [], describe, day } = options
  const { named, end, applicationOf } = endsOf(model, options)
  const all = [...model.relations, ...elsewhere]
  const liveness = livenessOf(
    { elements: model.elements, relations: all },
    { retiredOf: (id) => describe?.(id)?.retired },
  )
  const rows = all.filter((row) => day === undefined || liveness.thereOn(row, day))
  const sourcesBy = (type: RelationType) =>
    [
      ...new Set(
        rows.flatMap((row) => (row.type === type && row.targetId === serviceId ? [row.sourceId] : [])),
      ),
    ]
      .map(end)
      .toSorted(namedInOrder)

  const uses = grouped(
    rows.filter(({ type, targetId }) => type === 'uses' && targetId === serviceId),
    ({ sourceId }) => [applicationOf(sourceId) ?? sourceId],
  )
  const consumerBy = (application: string, { id: relationId, sourceId }: Relation): ServiceConsumer => ({
    ...end(application),
    relationId,
    ...(sourceId !== application && { via: named(sourceId) }),
  })
  const consumers = Array.from(uses, ([id, [first]]) => consumerBy(id, first)).toSorted(namedInOrder)

  const retired = service.lifecycleDates?.retired
  const retiredOn = isDay(retired) ? retired : undefined
  const stranded = Array.from(uses).flatMap(([id, rowsOfIt]) => {
    const left = rowsOfIt.find(
      (row) =>
        retiredOn === undefined ||
        (liveness.windowHolds(row, retiredOn) &&
          ![row.sourceId, id].some((each) => liveness.goneOn(each, retiredOn))),
    )
    return left ? [consumerBy(id, left)] : []
  })

  const comesWithHosting = applicationList(technologyLandscape(model, { id: '', name: '' }, options))
    .filter(({ id, implied }) => implied.includes(serviceId) && !uses.has(id))
    .map(({ id }) => end(id))
    .toSorted(namedInOrder)
  const [maintainers, realisedBy] = [sourcesBy('assigned'), sourcesBy('realises')]
  return {
    service: {
      ...end(serviceId),
      shared: service.shared === true,
      ...(retiredOn !== undefined && { retiredOn }),
    },
    maintainers,
    realisedBy,
    consumers,
    comesWithHosting,
    scopes: [...new Set(consumers.flatMap(({ where }) => where ?? []))].toSorted(byId),
    stranded: stranded.toSorted(namedInOrder),
    counts: {
      maintainers: maintainers.length,
      realisedBy: realisedBy.length,
      consumers: consumers.length,
      stranded: stranded.length,
      comesWithHosting: comesWithHosting.length,
    },
  }
}
