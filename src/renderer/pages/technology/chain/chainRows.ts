import type { LandscapeApplication, PlatformNode, ServiceNode } from '#renderer/model/technology/landscape.ts'
import { nodeKey } from '#renderer/model/technology/landscapeEdges.ts'
import type { Translate } from '#shared/words/interpolate.ts'

/** What a row says of its card, before anything is looked at. */
export interface ChainCard {
  readonly key: string
  readonly name: string
  readonly note: string
  readonly depth?: number
  /** Words for the styles. */
  readonly state?: string | undefined
}

export function applicationCard(application: LandscapeApplication, t: Translate): ChainCard {
  const { id, name, known, assumed, uses, implied, binds } = application
  return {
    key: nodeKey('application', id),
    name,
    note: noteOf([assumed && t('landscape.assumed'), uses.length + implied.length + binds.length]),
    state: known ? undefined : 'unknown',
  }
}

export function serviceCard(service: ServiceNode, depth: number, t: Translate): ChainCard {
  const { id, name, where, assumed, consumers, realisedBy } = service
  const isAlone = realisedBy.length === 0 && where === undefined
  const assumedWord = assumed && t('landscape.assumed')
  return {
    key: nodeKey('service', id),
    name,
    depth,
    note: isAlone
      ? noteOf([assumedWord, t('landscape.noPlatform'), consumers])
      : noteOf([assumedWord, where ?? consumers]),
    state: isAlone ? 'attention' : where !== undefined && consumers === 0 ? 'ghost' : undefined,
  }
}

export function platformCard(platform: PlatformNode, depth: number, t: Translate): ChainCard {
  const { id, name, archetype, outside, assumed, applications } = platform
  return {
    key: nodeKey('platform', id),
    name,
    depth,
    note: noteOf([
      assumed && t('landscape.assumed'),
      outside && t('landscape.outside'),
      archetype === 'place' && t('landscape.place'),
      applications,
    ]),
    state: outside && 'outside',
  }
}

function noteOf(parts: readonly (false | number | string | undefined)[]): string {
  return parts.filter(Boolean).join(' · ')
}
