import type { TechnologyLandscape } from '#renderer/model/technology/landscape.ts'
import { applicationList, platformList, serviceList } from '#renderer/model/technology/landscapeLists.ts'

interface Sentence {
  readonly key: string
  readonly values: Readonly<Record<string, number | string>>
}

/** What somebody who has just opened a landscape would want to know of it. */
export function worthALook(landscape: TechnologyLandscape): readonly Sentence[] {
  const applications = applicationList(landscape)
  const services = serviceList(landscape).map(({ node }) => node)
  const platforms = platformList(landscape)
  const alone = services
    .filter(({ realisedBy }) => realisedBy.length === 0)
    .map(({ id, name }) => {
      const app = applications.find(({ uses }) => uses.includes(id))?.name
      return app === undefined
        ? { key: 'landscape.lookNoPlatform', values: { name } }
        : { key: 'landscape.lookNoPlatformLeans', values: { name, app } }
    })

  const [busiest] = platforms
    .filter(({ node }) => node.archetype === 'place')
    .toSorted((one, other) => other.node.applications - one.node.applications || other.depth - one.depth)
  const count = busiest?.node.applications ?? 0
  const all = applications.length
  const most =
    busiest && all > 1 && count > all / 2
      ? [{ key: 'landscape.lookMost', values: { count, all, name: busiest.node.name } }]
      : []

  const outside = platforms
    .filter(({ node }) => node.outside)
    .map(({ node }) => ({ key: 'landscape.lookOutside', values: { name: node.name } }))
  return [...alone, ...most, ...outside]
}
