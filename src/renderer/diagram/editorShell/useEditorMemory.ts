import { type RefObject, useState } from 'react'

import type { ScopeRepository } from '#renderer/model/repositories/repositories.ts'
import { useScopeUp } from '#renderer/shell/frame/usePlace.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

import { viewportMemory } from '../canvas/viewportMemory.ts'
import type { ClipboardPayload } from '../edits/boardClipboard.ts'
import type { EditorParts } from './editorParts.ts'

interface Copied {
  readonly clipboardRef: RefObject<ClipboardPayload | undefined>
  readonly pasteCountRef: RefObject<number>
}

/** By scope, for as long as its source is open: what was cut is nowhere else, and somebody may look elsewhere first. */
const COPIED = new WeakMap<ScopeRepository, Map<string, Copied>>()

/** What the editor remembers from one board to the next. */
export function useEditorMemory(): Pick<EditorParts, 'clipboardRef' | 'pasteCountRef' | 'viewports'> {
  const { scopes } = useShell().repositories
  const scope = useScopeUp()
  const [viewports] = useState(viewportMemory)
  return { viewports, ...copiedIn(scopes, scope) }
}

function copiedIn(scopes: ScopeRepository, scope: string): Copied {
  const held = COPIED.get(scopes) ?? new Map<string, Copied>()
  COPIED.set(scopes, held)
  const copied = held.get(scope) ?? { clipboardRef: { current: undefined }, pasteCountRef: { current: 0 } }
  held.set(scope, copied)
  return copied
}
