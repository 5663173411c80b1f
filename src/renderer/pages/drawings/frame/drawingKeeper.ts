import type { Drawing } from '#renderer/model/kinds/diagram.ts'
import type { ImageRepository } from '#renderer/model/repositories/repositories.ts'
import { repositoryBeneath } from '#renderer/model/repositories/watchRepositories.ts'
import type { ModelSession } from '#renderer/session/modelSession/modelSession.ts'

/** Where the drawing that is edited is kept. */
export interface DrawingKeeper {
  put(picture: Uint8Array): ReturnType<ImageRepository['put']>
  /** Answers whether the drawing landed in the scope. */
  update(drawing: Drawing): boolean
  /** As it is stored now. */
  xml(): string | undefined
  /** Whether a picture shows what is stored. */
  isPictured(): boolean
}

interface KeptIn {
  readonly scope: string
  readonly images: Pick<ImageRepository, 'put'>
  readonly session: Pick<ModelSession, 'dispatch' | 'indexed'>
  readonly id: string
}

export function drawingKeeper({ scope, images, session, id }: KeptIn): DrawingKeeper {
  const stored = () => session.indexed().diagrams.get(id)?.drawing
  return {
    // The editor says itself that a save has failed, and makes it again.
    put: (picture) => repositoryBeneath(images).put(scope, 'drawing.svg', picture),
    update: (drawing) => session.dispatch({ type: 'diagram.update', id, patch: { drawing } }) !== undefined,
    xml: () => stored()?.xml,
    isPictured: () => stored()?.picture !== undefined,
  }
}
