import { useState } from 'react'

import type { ModelSession } from '#renderer/session/modelSession/modelSession.ts'

import type { DiagramActions } from './useDiagramActions.ts'

export interface DrawingActions {
  /** What the person is asked before there is a new view; absent while nothing is. */
  readonly asking?: NewViewAsked | undefined
  /** Asks which kind of view to make. */
  chooseView(): void
  /** Asks how a new drawing is called that is about an element. */
  createFor(elementId: string): void
  stopAsking(): void
  /** Answers whether the drawing is there; the question stays up otherwise. */
  make(name: string, elementId?: string): boolean
}

interface NewViewAsked {
  readonly naming: boolean
  readonly about?: string
}

/** Makes drawings, and asks what goes before. Which drawing is edited is part of the place. */
export function useDrawing(
  { indexed }: Pick<ModelSession, 'indexed'>,
  { makeView }: Pick<DiagramActions, 'makeView'>,
): DrawingActions {
  const [asking, ask] = useState<NewViewAsked>()
  const stopAsking = () => ask(undefined)
  return {
    asking,
    chooseView: () => ask({ naming: false }),
    createFor(elementId) {
      if (indexed().elements.has(elementId)) ask({ naming: true, about: elementId })
    },
    stopAsking,
    make(name, elementId) {
      const isMade = makeView('drawing', { name, elementId }) !== undefined
      if (isMade) stopAsking()
      return isMade
    },
  }
}
