import type { LandscapeApplication, TechnologyLandscape } from '#renderer/model/technology/landscape.ts'
import { landscapeEdges } from '#renderer/model/technology/landscapeEdges.ts'
import { platformList } from '#renderer/model/technology/landscapeLists.ts'

import { cardAt } from '../cards.ts'

const THROUGH_SERVICES = { services: false, foldHosting: false, folded: new Set<string>() }

/** The names of the platforms that an application reaches, each followed by those above it. */
export function standsOn(
  landscape: TechnologyLandscape,
  application: LandscapeApplication,
): readonly string[] {
  const alone = { ...landscape, groups: [{ key: '', applications: [application] }] }
  const reached = landscapeEdges(alone, THROUGH_SERVICES).map(({ to }) => cardAt(to).id)
  const rows = new Map(platformList(landscape).map((row) => [row.node.id, row]))
  const names = reached.flatMap((id) => {
    const row = rows.get(id)
    return row ? [row.node, ...row.above].map(({ name }) => name) : []
  })
  return [...new Set(names)]
}
