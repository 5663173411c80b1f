import { seedSheet } from '#renderer/model/sheets/seedSheet.ts'
import type { ModelSession } from '#renderer/session/modelSession/modelSession.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import type { DiagramActions } from '../actions/useDiagramActions.ts'

/** Makes another sheet of the scope's functions, and shows it. */
export function useSheet(
  { current }: Pick<ModelSession, 'current'>,
  { createView }: Pick<DiagramActions, 'createView'>,
): { create(): boolean } {
  const { props, services } = useParts()
  return {
    create() {
      const named = { id: props.makeId('sh'), name: services.s('shell.newSheet') }
      return createView(seedSheet(current().elements, named))
    },
  }
}
