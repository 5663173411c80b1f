import { causeLabel } from '#renderer/model/analysis/labels.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { ExplainedAbove } from '../analysis/openEnds.ts'
import type { PictureNode } from '../analysis/pictureLayout.ts'
import { pictureKey } from '../analysis/recordKeys.ts'

interface Around {
  readonly here: string
  readonly drawn: ReadonlyMap<string, unknown>
  readonly explainedAbove?: ExplainedAbove | undefined
  nameOfScope(path: string): string
  readonly t: Translate
}

/** Says of a cause that links lead from it to where the picture does not reach. */
export function markerOf(node: PictureNode | undefined, around: Around): string | undefined {
  if (node?.kind !== 'cause') return undefined
  const { here, drawn, explainedAbove, nameOfScope, t } = around
  const isDrawn = (scope: string, id: string) => drawn.has(pictureKey(here, scope, id))

  const above = explainedAbove?.(node.scope).get(node.cause.id) ?? []
  const behind = above.find(({ scope, cause }) => !isDrawn(scope, cause.id))
  if (behind) {
    return t('observation.pictureFromAbove', {
      label: causeLabel(behind.cause),
      scope: nameOfScope(behind.scope),
    })
  }
  const count = node.cause.explains.filter(
    ({ id, scope }) => scope !== undefined && !isDrawn(scope, id),
  ).length
  return count > 0 ? t('observation.pictureToBelow', { count }) : undefined
}
