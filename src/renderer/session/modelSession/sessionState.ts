import { fromArrays, type Model, storedForm } from '#renderer/model/kinds/workingModel.ts'
import type { ImageEntry } from '#renderer/model/pictures/pictureEntry.ts'
import type { LogoEntry } from '#renderer/model/scopes/scopeContent.ts'
import { given } from '#shared/given.ts'

import type { AdoptedScope, SessionSnapshot } from './modelSession.ts'

export interface SessionState {
  readonly model: Model
  readonly activeDiagramId: string
  readonly logoLibrary: readonly LogoEntry[]
  readonly imageLibrary: readonly ImageEntry[]
  readonly header: ScopeHeader
  readonly openedFrom: string | undefined
  readonly editorKey: number
  readonly canUndo: boolean
  readonly canRedo: boolean
  /** Counts up with every change of the model. */
  readonly revision: number
}

/** What else the scope says of itself. Of this a session changes only the type. */
type ScopeHeader = Pick<
  AdoptedScope,
  'client' | 'kind' | 'later' | 'links' | 'relevantTo' | 'unitTypeId' | 'unreadable'
>

export type OpenedState = Omit<SessionState, 'canRedo' | 'canUndo' | 'editorKey' | 'revision'>

export function openedState(scope: AdoptedScope): OpenedState {
  const { model, activeDiagramId, logoLibrary, images = [], revision } = scope
  const { kind, unitTypeId, client, links, relevantTo, unreadable, later } = scope
  return {
    model: fromArrays(model),
    activeDiagramId,
    logoLibrary,
    imageLibrary: images,
    header: given({ kind, unitTypeId, client, links, relevantTo, unreadable, later }),
    openedFrom: revision,
  }
}

export function snapshotOf({ path, id }: AdoptedScope, state: SessionState): SessionSnapshot {
  const { header, model, activeDiagramId, logoLibrary, imageLibrary } = state
  return {
    path,
    ...given({ id }),
    ...header,
    model: storedForm(model),
    activeDiagramId,
    logoLibrary,
    images: imageLibrary,
  }
}

/** Whether an editor that has one of the boards open can go on with the other model. */
export function hasBoardOf({ order }: Model, { diagrams }: Model): boolean {
  return order.diagrams.length === 0 || order.diagrams.some((id) => diagrams.has(id))
}
