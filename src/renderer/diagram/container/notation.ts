import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'

import type { BoardNode } from '../items/boardItems.ts'
import { buildNodes } from '../items/buildCards.ts'
import { buildEdges } from '../items/buildLines.ts'
import { inputsToRead } from '../items/inputsToRead.ts'

/** The kinds of thing that a container board can draw, in the order in which a key explains them. */
export const NOTATION_LABEL = {
  container: 'key.container',
  store: 'key.store',
  application: 'key.application',
  person: 'key.person',
  platform: 'key.platform',
  boundary: 'key.boundary',
  deployment: 'key.deployment',
  line: 'key.line',
  unlanded: 'key.unlanded',
} as const

export type Notation = keyof typeof NOTATION_LABEL

const IN_ORDER = Object.keys(NOTATION_LABEL) as readonly Notation[]

/** The kinds that a container board draws on a day. */
export function notationShown(
  model: StoredModel,
  diagram: StoredDiagram,
  { day, showDeployment }: { readonly day: string; readonly showDeployment: boolean },
): readonly Notation[] {
  const inputs = inputsToRead(model, diagram, day)
  const drawn = new Set<Notation>([
    'boundary',
    ...(showDeployment ? ['deployment' as const] : []),
    ...buildNodes(inputs)
      .filter(({ type }) => type !== 'applicationBoundary')
      .map(kindOf),
    ...buildEdges(inputs).map(({ data }) => (data?.unlanded ? 'unlanded' : 'line')),
  ])
  return IN_ORDER.filter((kind) => drawn.has(kind))
}

function kindOf({ data: { element } }: BoardNode): Notation {
  if (element.kind === 'component') return element.shapeVariant === 'store' ? 'store' : 'container'
  if (element.kind === 'actor') return 'person'
  return element.kind === 'platform' || element.kind === 'platformService' ? 'platform' : 'application'
}
