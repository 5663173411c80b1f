/*
 * Keeps which element's documentation is open and over which board, and lets both the editor and
 * the host open or close it. Host requests carry a nonce and are handled in effects, once for each
 * nonce. The order of those effects matters: opening runs before leaving, and the mark that links
 * them is cleared last. The host is told of each change of the open element.
 */
import { useEffect, useRef, useState } from 'react'

import { isStandIn } from '#renderer/model/elements/standIns.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'
import { RECORD_RAIL } from '#renderer/shell/preferences/panelWidths.ts'
import { useSeamWidth } from '#renderer/shell/preferences/useSeamWidth.ts'

import { newIdOf, selectElement } from '../editor/boardSelection.ts'
import type { EditorState } from '../editor/useEditorState.ts'
import type { DocumentationRequest, HostRequests } from './hostRequests.ts'

interface DocumentationInputs {
  readonly requests?: HostRequests | undefined
  readonly ownership?:
    | {
        /** The scope that defines an element, when it is another one. */
        ownerOf?(elementId: string): { onDocument?: (() => void) | undefined } | undefined
      }
    | undefined
}

export interface Documentation {
  /** Shows the documentation of an element, or has the scope that defines it show its own. */
  open(elementId: string): void
  /** Closes it, and forgets over which board it was. */
  close(): void
  /**
   * Keeps the board id, unlike `close`, so `diagram` still gives that board afterwards.
   */
  leave(): void
  readonly element: Element | undefined
  readonly diagram: StoredDiagram | undefined
  readonly railWidth: number
  setRailWidth(width: number): void
}

export function useDocumentation(
  inputs: DocumentationInputs,
  editor: EditorState,
  active: StoredDiagram | undefined,
): Documentation {
  const { requests } = inputs
  const { steps } = useScopeSession()
  const { model } = editor
  // Lets the functions created once below read the current inputs and editor instead of those of
  // the first render.
  const latest = useLatest({ inputs, editor })
  const [elementId, setElementId] = useState<string>()
  const [diagramId, setDiagramId] = useState<string>()
  const [railWidth, setRailWidth] = useSeamWidth('documentation.rail', RECORD_RAIL.default)
  const isJustOpened = useRef(false)

  // The initialiser runs once, so these functions keep their identity and can be effect
  // dependencies without running the effects again.
  const [{ open, close, leave }] = useState(() => ({
    open(id: string) {
      const { inputs: now, editor: current } = latest.current
      const element = current.model.elements.find((each) => each.id === id)
      const owner = element && isStandIn(element) ? now.ownership?.ownerOf?.(id) : undefined
      if (owner?.onDocument) {
        owner.onDocument()
        return
      }
      isJustOpened.current = true
      current.setSelection(selectElement(id))
      setElementId(id)
    },
    close() {
      setElementId(undefined)
      setDiagramId(undefined)
    },
    leave: () => setElementId(undefined),
  }))

  useHostDocumentation(requests?.documentation, editor, active, (id, board) => {
    setDiagramId(board)
    open(id)
  })

  const leaving = requests?.leaveDocumentation?.nonce
  // Starts at the nonce present on mount, so a request to leave made before then closes nothing.
  const left = useRef(leaving)
  useEffect(() => {
    if (leaving === undefined || left.current === leaving) return
    left.current = leaving
    // The screen may leave one documentation and open another at once.
    if (!isJustOpened.current) close()
  }, [leaving, close])
  // Without dependencies it runs after every commit, and it must stay below the effect above,
  // which still needs the mark.
  useEffect(() => {
    isJustOpened.current = false
  })

  // Starts equal to the state, so mounting with nothing open reports nothing; opening `crm` and
  // closing it reports `crm`, then undefined.
  const told = useRef(elementId)
  useEffect(() => {
    if (told.current === elementId) return
    told.current = elementId
    latest.current.inputs.requests?.onDocumentation?.(elementId)
  }, [elementId, latest])

  // Follows an element to its new id, since the old one would no longer be found in the model.
  useEffect(() => steps.onRenamed((newIds) => setElementId((id) => id && newIdOf(newIds, id))), [steps])

  // An element that has left the model gives undefined even while its id is held, and an unknown
  // board id falls back to the active board.
  return {
    open,
    close,
    leave,
    element: elementId === undefined ? undefined : model.elements.find(({ id }) => id === elementId),
    diagram: model.diagrams.find(({ id }) => id === diagramId) ?? active,
    railWidth,
    setRailWidth,
  }
}

/** Honours each request of the screen around the editor once, with the element that it means. */
function useHostDocumentation(
  request: DocumentationRequest | undefined,
  { model, selectedElement }: EditorState,
  active: StoredDiagram | undefined,
  open: (elementId: string, diagramId?: string) => void,
): void {
  const latest = useLatest({ model, selectedElement, active, open })
  // Starts empty, so a request already there on mount is honoured, unlike one to leave.
  const seen = useRef<number>(undefined)
  useEffect(() => {
    if (!request || seen.current === request.nonce) return
    seen.current = request.nonce
    const now = latest.current
    // The first that exists wins: with no id in the request and nothing selected, an active board
    // whose first member is `crm` opens `crm`.
    const id =
      request.elementId ?? now.selectedElement?.id ?? now.active?.members[0]?.id ?? now.model.elements[0]?.id
    // In an empty model nothing opens, and the request still counts as seen.
    if (id !== undefined) now.open(id, request.diagramId)
  }, [request, latest])
}
