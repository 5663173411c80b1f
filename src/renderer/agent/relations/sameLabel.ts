import type { Relation } from '#renderer/model/kinds/relation.ts'
import { fold } from '#renderer/model/lists/searchStems.ts'

import type { WriteView } from '../session/toolView.ts'

/** The lines that say the same between the two already. */
export function sameLabel(line: Relation, { model }: WriteView): { readonly sameLabel?: readonly string[] } {
  const twins = [...model.relations.values()].filter(
    (held) =>
      held.type === line.type &&
      held.sourceId === line.sourceId &&
      held.targetId === line.targetId &&
      fold(held.label ?? '') === fold(line.label ?? ''),
  )
  return twins.length > 0 ? { sameLabel: twins.map(({ id }) => id) } : {}
}
