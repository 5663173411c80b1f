import { worstPhase } from '../elements/liveness.ts'
import type { PersonReference } from '../kinds/personReference.ts'
import type { LandscapeApplication, PlatformNode, ServiceNode, TechnologyLandscape } from './landscape.ts'
import { nodeKey } from './landscapeEdges.ts'
import { applicationList, platformList, serviceList } from './landscapeLists.ts'

export const LANDSCAPE_COLOURS = ['technologyLifecycle', 'lifecycle', 'category', 'owner'] as const

export type LandscapeColour = (typeof LANDSCAPE_COLOURS)[number]

type Card = LandscapeApplication | PlatformNode | ServiceNode

/** By the key of a card what it is coloured by; a card of which nothing is said has no entry. */
export function landscapeColours(
  landscape: TechnologyLandscape,
  question: LandscapeColour,
  ownerText: (owner: PersonReference) => string | undefined,
): ReadonlyMap<string, string> {
  const applications = applicationList(landscape)
  const services = serviceList(landscape).map(({ node }) => node)
  const platforms = platformList(landscape)

  const phases = new Map(
    platforms.map(({ node, above }) => [node.id, [node, ...above].map(({ lifecycle }) => lifecycle)]),
  )
  const realisers = new Map(services.map(({ id, realisedBy }) => [id, realisedBy]))
  const worstOf = (platformIds: readonly string[]) =>
    worstPhase(platformIds.flatMap((id) => phases.get(id) ?? []))
  const valueOf = (card: Card, standsOn: readonly string[]) => {
    switch (question) {
      case 'technologyLifecycle':
        return worstOf(standsOn)
      case 'owner':
        return card.owner === undefined ? undefined : ownerText(card.owner)
      default:
        return card[question]
    }
  }

  const values = [
    ...applications.map((application) => {
      const { id, uses, implied, binds, hostedOn } = application
      const behind = [...uses, ...implied].flatMap((service) => realisers.get(service) ?? [])
      return [nodeKey('application', id), valueOf(application, [...hostedOn, ...binds, ...behind])] as const
    }),
    ...services.map((node) => [nodeKey('service', node.id), valueOf(node, node.realisedBy)] as const),
    ...platforms.map(({ node }) => [nodeKey('platform', node.id), valueOf(node, [node.id])] as const),
  ]
  return new Map(values.flatMap(([key, value]) => (value ? [[key, value] as const] : [])))
}
