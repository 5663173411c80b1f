import type { StoredDiagram } from '../kinds/diagram.ts'
import type { ModelFields } from '../kinds/workingModel.ts'

/** An empty landscape board, with the columns that the scope gives its boards. */
export function newBoard(
  { defaultAspectConfig }: Pick<ModelFields, 'defaultAspectConfig'>,
  { id, name }: Pick<StoredDiagram, 'id' | 'name'>,
): StoredDiagram {
  return {
    id,
    kind: 'layer7',
    name,
    members: [],
    geometry: { nodes: [] },
    ...(defaultAspectConfig && { aspectConfig: defaultAspectConfig }),
  }
}
