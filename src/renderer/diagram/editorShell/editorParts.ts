import type { LogoEntry } from '#renderer/model/scopes/scopeContent.ts'
import type { Language } from '#shared/words/languages.ts'

import type { ViewportMemory } from '../canvas/viewportMemory.ts'
import type { EditorSession, EditorState } from '../editor/useEditorState.ts'
import type { PreferenceLink, ViewSettings } from '../viewSettings/useViewSettings.ts'

/** What the open scope hands to the editor of its boards. A part that cannot act here is absent. */
export interface EditorProps {
  readonly document: EditorDocument
  readonly editing: EditorSession
  readonly preferences?: PreferenceLink | undefined
  readonly language?: { readonly value: Language } | undefined
  readonly logos?: { readonly library: readonly LogoEntry[] } | undefined
}

interface EditorDocument {
  readonly model: EditorState['model']
  readonly activeDiagramId: string
  onActiveDiagramChange(id: string): void
}

/** Made on every drawing of the editor, and handed whole to each part around the board. */
export interface EditorParts {
  readonly props: EditorProps
  readonly state: EditorState
  readonly readOnly: boolean
  readonly view: ViewSettings
  readonly viewports: ViewportMemory
}
