import { useEffect } from 'react'

import type { Rect } from '#renderer/geometry/rectangles.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { useSteady } from '#renderer/shell/places/useSteady.ts'

import type { RunFields } from '../edits/layoutResult.ts'

/** What menus outside the editor, and the agent, can do with the board that is open. */
export interface EditorHandle extends EditorFacts, EditorActs {
  readonly busy: boolean
}

interface EditorFacts {
  readonly activeDiagramId: string
  readonly selectedElementId?: string | undefined
  /** The board as it is shown, where that is not as it is stored. */
  readonly drawn?: StoredDiagram | undefined
  readonly colourBy?: string | undefined
}

interface EditorActs {
  tidy(meta?: RunFields): Promise<void>
  routeEdges(meta?: RunFields): Promise<void>
  capture(options?: CaptureOptions): Promise<Blob>
  deleteSelection(): void
  /** Asks whether an element leaves the board or the model. */
  requestDelete(elementId: string): void
  selectAll(): void
  showShortcuts(): void
  exportPicture(): void
}

export interface CaptureOptions {
  /** The board that is meant; another may have been opened since. */
  readonly diagramId?: string
  /** The part of the board to show; absent is all of it. */
  readonly bounds?: Rect
  readonly pixelRatio?: number
  readonly padding?: number
}

/** Why a call on the editor was not done. */
export class EditorRefused extends Error {
  override readonly name = 'EditorRefused'
  readonly reason: string
  constructor(reason: string) {
    super(reason)
    this.reason = reason
  }
}

interface PublishedEditor extends EditorFacts, EditorActs {
  readonly busy: boolean
  readonly onHandle: ((handle: EditorHandle | undefined) => void) | undefined
}

/** Publishes the handle for as long as the editor is there, and anew whenever what it says changes. */
export function useEditorHandle(editor: PublishedEditor): void {
  const { onHandle, activeDiagramId, selectedElementId, busy, drawn, colourBy, ...acts } = editor
  const unlessBusy = (act: EditorActs['tidy']) => async (meta?: RunFields) => {
    if (busy) throw new EditorRefused('busy')
    return act(meta)
  }
  const steady = useSteady<EditorActs>({
    ...acts,
    tidy: unlessBusy(acts.tidy),
    routeEdges: unlessBusy(acts.routeEdges),
  })
  useEffect(() => {
    onHandle?.({ activeDiagramId, selectedElementId, busy, drawn, colourBy, ...steady })
    return () => onHandle?.(undefined)
  }, [onHandle, activeDiagramId, selectedElementId, busy, drawn, colourBy, steady])
}
