import { createContext, type RefObject, use } from 'react'

import type { Attachments } from '#renderer/records/documents/AttachmentsProvider.ts'
import type { PictureKeeper } from '#renderer/records/documents/pictureKeeper.ts'

import type { TextState } from '../writing/textState.ts'
import type { EditorView } from './useEditorView.ts'

/** A text to begin with, offered whole at first and by its missing sections later. */
export interface Template {
  readonly label: string
  readonly text: string
}

/** The text area of an editor, for all that writes in it. */
export interface TextBox {
  readonly area: RefObject<HTMLTextAreaElement | null>
  /** The text as it stands now, with its selection. */
  now(): TextState | undefined
  /** Writes a change, as one step of the area's own undo. A quiet one never takes the focus from elsewhere. */
  apply(next: TextState, how?: { readonly quiet: boolean }): void
  /** Writes a snippet over the selection, as a paragraph of its own. */
  put(snippet: string): void
}

/** The text that an editor has open, for the tools around it. It stays the same while somebody types. */
export interface OpenText extends TextBox, EditorView {
  readonly variant: 'field' | 'pane' | 'flow'
  readonly isWriting: boolean
  readonly preview: RefObject<HTMLDivElement | null>
  readonly toolbar: RefObject<HTMLDivElement | null>
  readonly template: Template | undefined
  /** Absent where the text takes in no files. */
  readonly attachments: Attachments | undefined
  chooseFiles(): void
  /** Absent where the text takes in no pictures. */
  readonly pictures: PictureKeeper | undefined
  readonly picturesShown: boolean
  showPictures(show: boolean): void
  /** How Markdown is written. */
  readonly guideShown: boolean
  showGuide(show: boolean): void
}

export const OpenTextContext = createContext<OpenText | undefined>(undefined)

export function useOpenText(): OpenText {
  const text = use(OpenTextContext)
  if (!text) throw new Error('A tool for a text stands outside of its editor.')
  return text
}
