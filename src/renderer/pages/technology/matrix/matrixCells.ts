import type { CellOf, MatrixColumn } from '#renderer/kit/matrix/matrixRecords.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import type { LandscapeApplication, TechnologyLandscape } from '#renderer/model/technology/landscape.ts'
import { nodeKey } from '#renderer/model/technology/landscapeEdges.ts'
import { applicationList, platformList, serviceList } from '#renderer/model/technology/landscapeLists.ts'
import type { TreeIndex } from '#renderer/model/treeIndex/treeIndex.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { cardAt, cardRecords } from '../cards.ts'

/** The last row, which counts the applications of each column. No id begins so. */
export const COUNTS = '__counts'

const BOUND = 'bound'

/** The services, and the platforms that an application uses without a service between them. */
export function matrixColumns(
  shown: TechnologyLandscape,
  whole: TechnologyLandscape,
  index: Pick<TreeIndex, 'lookup'>,
  t: Translate,
): readonly MatrixColumn[] {
  const { platforms } = cardRecords(whole)
  const bound = new Set(applicationList(shown).flatMap(({ binds }) => binds))
  return [
    ...serviceList(shown).map(({ node }) => ({
      id: nodeKey('service', node.id),
      label: node.name,
      under:
        // Another scope may keep the platform, and show none of it here.
        node.realisedBy.map((id) => (platforms.get(id) ?? index.lookup(id))?.name ?? id).join(', ') ||
        t('landscape.noPlatform'),
    })),
    ...platformList(shown)
      .filter(({ node }) => bound.has(node.id))
      .map(({ node }) => ({ id: nodeKey('platform', node.id), label: node.name, group: BOUND })),
  ]
}

export function usesCell(applications: readonly LandscapeApplication[], t: Translate): CellOf {
  const byId = recordsById(applications)
  const counts = new Map<string, number>()
  for (const { uses, binds, implied } of applications) {
    for (const id of new Set([...uses, ...binds, ...implied])) counts.set(id, (counts.get(id) ?? 0) + 1)
  }
  const uses = { show: '●', meaning: t('landscape.matrixUses'), tone: 'full' }
  const comesAlong = { show: '○', meaning: t('landscape.matrixImplied'), tone: 'plain' }
  return (row, column) => {
    const { id } = cardAt(column)
    if (row === COUNTS) {
      const count = counts.get(id)
      return count ? { show: String(count), meaning: t('landscape.matrixCount', { count }) } : undefined
    }
    const application = byId.get(row)
    if (application?.uses.includes(id) || application?.binds.includes(id)) return uses
    return application?.implied.includes(id) ? comesAlong : undefined
  }
}
