import { seedSheet } from '#renderer/model/sheets/seedSheet.ts'
import type { ModelSession } from '#renderer/session/modelSession/modelSession.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import type { DiagramActions } from '../actions/useDiagramActions.ts'

/** Makes another sheet of the scope's functions, and shows it. */
export function useSheet(
  { current }: Pick<ModelSession, 'current'>,
  { createView }: Pick<DiagramActions, 'createView'>,
): { create(tab?: string): boolean } {
  const { moves, props, services } = useParts()
  return {
    /** Without a tab the sheet chooses how it is read. */
    create(tab) {
      const named = { id: props.makeId('sh'), name: services.s('shell.newSheet') }
      const hasLanded = createView(seedSheet(current().elements, named))
      if (hasLanded && tab !== undefined) moves.go({ page: 'sheet', id: named.id, tab })
      return hasLanded
    },
  }
}
