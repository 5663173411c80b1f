import type { ReactNode } from 'react'

import { type EditorState, useEditorState } from '#renderer/diagram/editor/useEditorState.ts'

import { type OpenScope, openScope, type ScopeOptions } from './scopeDriver.tsx'

export interface EditorOptions extends Omit<ScopeOptions, 'children'> {
  /** The board to begin with. */
  readonly board: string
  /** Drawn with the editor, by whatever else a test looks at. */
  children?(editor: EditorState): ReactNode
}

/** A board editor as a person has it open, over a real session. */
export interface OpenEditor {
  /** As the screen last drew it. */
  readonly editor: EditorState
  readonly scope: OpenScope
  /** Does something with the editor, and lets the screen follow. */
  act<Answer>(does: (editor: EditorState) => Answer | Promise<Answer>): Promise<Answer>
  openBoard(id: string): Promise<void>
}

export async function openEditor({ board, children, ...options }: EditorOptions): Promise<OpenEditor> {
  const drawn: { editor?: EditorState } = {}

  function Editor() {
    const editor = useEditorState()
    Object.assign(drawn, { editor })
    return children?.(editor)
  }

  const scope = await openScope({ ...options, children: <Editor /> })
  const openBoard = (id: string) => scope.act(() => scope.session.setActiveDiagramId(id))
  await openBoard(board)
  return {
    get editor() {
      return drawn.editor!
    },
    scope,
    act: (does) => scope.act(() => does(drawn.editor!)),
    openBoard,
  }
}
