import type { SidesPatch } from '#renderer/geometry/lineRoutes.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'

import type { EditorActions } from '../../editor/editorActions.ts'

export interface ConnectionInspectorProps {
  readonly connection: Relation
  readonly model: StoredModel
  readonly diagram: StoredDiagram
  readonly readOnly: boolean
  readonly actions: EditorActions
  readonly onResetRoute?: ((relationId: string) => void) | undefined
  readonly onSetRouteSides?: ((relationId: string, sides: SidesPatch) => void) | undefined
  readonly onRequestDelete?: ((relationId: string) => void) | undefined
  readonly onOpenLanding?: ((relationId: string) => void) | undefined
}
