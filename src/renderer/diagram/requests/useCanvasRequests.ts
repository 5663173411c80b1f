/*
 * Gathers requests from the editor's controls and from the host into numbered state that the
 * canvas and inspector react to. A repeated request gets a higher number, so asking twice for the
 * same thing still counts as a change. Host focus requests go through the same `requestFocus` as
 * internal ones, and `useFocusElement` then carries them out.
 */
import { useCallback, useEffect, useRef, useState } from 'react'

import type { EditorState } from '../editor/useEditorState.ts'
import { selectElement } from '../edits/boardSelection.ts'
import { type FocusRequest, type HostRequests, isNewRequest } from './hostRequests.ts'
import { useFocusElement } from './useFocusElement.ts'

interface CanvasRequestInputs {
  readonly editor: Pick<EditorState, 'selectedElement' | 'setSelection'>
  readonly asked?: HostRequests | undefined
  setInspectorCollapsed(collapsed: boolean): void
  showView(id: string): void
}

export interface MenuRequest {
  readonly kind: 'open' | 'rename'
  readonly nonce: number
}

export interface RenameRequest {
  readonly id: string
  readonly nonce: number
}

export interface CanvasRequests {
  /** For the menu of what is selected on the canvas. */
  readonly menuRequest: MenuRequest | undefined
  requestMenu(kind: MenuRequest['kind']): void
  /** For the name in the inspector; it is dropped when something else is selected. */
  readonly renameRequest: RenameRequest | undefined
  requestRename(elementId: string): void
  requestFocus(elementId: string, at?: Pick<FocusRequest, 'field' | 'line' | 'takesKeys' | 'view'>): void
}

/** What the canvas and the inspector are asked to do, by the editor's own controls and by the screen around it. */
export function useCanvasRequests({
  editor: { setSelection, selectedElement },
  asked,
  setInspectorCollapsed,
  showView,
}: CanvasRequestInputs): CanvasRequests {
  // Kept in a ref because counting must not render. Menu and rename requests share one count.
  const nonces = useRef({ menus: 0, focus: 0 })
  const [menuRequest, setMenuRequest] = useState<MenuRequest>()
  const [renameRequest, setRenameRequest] = useState<RenameRequest>()
  const [focusRequest, setFocusRequest] = useState<FocusRequest>()
  // Set during render, so React renders again before showing the outdated request. The condition
  // is false once it is cleared, which ends the loop.
  if (renameRequest && renameRequest.id !== selectedElement?.id) setRenameRequest(undefined)

  const requestMenu = useCallback(
    (kind: MenuRequest['kind']) => setMenuRequest({ kind, nonce: ++nonces.current.menus }),
    [],
  )
  const requestRename = useCallback(
    (id: string) => {
      // Selection and request have to change together: a request whose element is not selected is
      // dropped on the next render.
      setSelection(selectElement(id))
      setInspectorCollapsed(false)
      setRenameRequest({ id, nonce: ++nonces.current.menus })
    },
    [setSelection, setInspectorCollapsed],
  )
  const requestFocus = useCallback<CanvasRequests['requestFocus']>(
    (id, at = {}) => {
      if (at.field !== undefined) setInspectorCollapsed(false)
      // `at` is spread first so that a host request passed in whole cannot override the id and the
      // number given here.
      setFocusRequest({ ...at, id, nonce: ++nonces.current.focus })
    },
    [setInspectorCollapsed],
  )

  const hostFocus = asked?.focus
  const seen = useRef<FocusRequest>(undefined)
  useEffect(() => {
    // The host may pass an equal request as a new object on any render; comparing id and nonce
    // keeps it from taking the focus again.
    if (!hostFocus || !isNewRequest(seen.current, hostFocus)) return
    seen.current = hostFocus
    requestFocus(hostFocus.id, hostFocus)
  }, [hostFocus, requestFocus])

  useFocusElement({ request: focusRequest, onShown: asked?.onShown, select: setSelection, showView })

  return { menuRequest, requestMenu, renameRequest, requestRename, requestFocus }
}
