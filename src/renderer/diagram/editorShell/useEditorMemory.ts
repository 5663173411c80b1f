import { useRef, useState } from 'react'

import { viewportMemory } from '../canvas/viewportMemory.ts'
import type { ClipboardPayload } from '../edits/boardClipboard.ts'
import type { EditorParts } from './editorParts.ts'

/** What the editor remembers from one board to the next, for as long as it is mounted. */
export function useEditorMemory(): Pick<EditorParts, 'clipboardRef' | 'pasteCountRef' | 'viewports'> {
  const [viewports] = useState(viewportMemory)
  const clipboardRef = useRef<ClipboardPayload | undefined>(undefined)
  const pasteCountRef = useRef(0)
  return { viewports, clipboardRef, pasteCountRef }
}
