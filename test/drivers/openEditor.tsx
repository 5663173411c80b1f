import { ThemeProvider } from '@mui/material/styles'
import { ReactFlowProvider } from '@xyflow/react'
import type { ReactNode } from 'react'

import { type EditorState, useEditorState } from '#renderer/diagram/editor/useEditorState.ts'
import { EditorContext } from '#renderer/diagram/editorShell/editorContext.ts'
import type { EditorParts, EditorProps } from '#renderer/diagram/editorShell/editorParts.ts'
import { OpenView } from '#renderer/diagram/editorShell/OpenView.tsx'
import { useEditorParts } from '#renderer/diagram/editorShell/useEditorParts.ts'
import { shellTheme } from '#renderer/kit/theme/shellTheme.ts'

import { type OpenScope, openScope, type ScopeOptions } from './scopeDriver.tsx'

export interface EditorOptions extends Omit<ScopeOptions, 'children'> {
  /** The board to begin with. */
  readonly board: string
  /** Drawn with the editor, by whatever else a test looks at. */
  children?(editor: EditorState): ReactNode
}

/** What is selected on a board and done to it, over a real session and without the board itself. */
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

export interface BoardEditorOptions extends Omit<ScopeOptions, 'children'> {
  /** The view to begin with. */
  readonly board: string
  /** What the test answers in place of the screen around the editor. */
  readonly over?: Partial<EditorProps>
  /** Drawn in place of the whole screen, where a test looks at one part of it. */
  readonly children?: ReactNode
}

/** The whole editor as a person has it open, for pointer and keys. One pixel is one unit of its board. */
export interface OpenBoardEditor {
  /** As the screen last drew it. */
  readonly editor: EditorParts
  readonly scope: OpenScope
  /** Does something with the editor, and lets the screen follow. */
  act<Answer>(does: (editor: EditorParts) => Answer | Promise<Answer>): Promise<Answer>
  card(id: string): HTMLElement
}

const FULL_SIZE = { x: 0, y: 0, zoom: 1 }

export async function openBoardEditor({
  board,
  over,
  children,
  ...options
}: BoardEditorOptions): Promise<OpenBoardEditor> {
  const drawn: { editor?: EditorParts | undefined } = {}

  function Editor() {
    const editor = useEditorParts({ diagrams: {}, today: '2025-01-01', ...over })
    Object.assign(drawn, { editor })
    // A board that was left there is not framed when it opens.
    if (editor && !editor.viewports.recall(editor.kept.id)) editor.viewports.keep(editor.kept.id, FULL_SIZE)
    if (!editor) return undefined
    return children ? <EditorContext value={editor}>{children}</EditorContext> : <OpenView editor={editor} />
  }

  const scope = await openScope({
    ...options,
    children: (
      <ThemeProvider theme={shellTheme('light')}>
        <ReactFlowProvider>
          <Editor />
        </ReactFlowProvider>
      </ThemeProvider>
    ),
  })
  await scope.act(() => scope.session.setActiveDiagramId(board))
  return {
    get editor() {
      return drawn.editor!
    },
    scope,
    act: (does) => scope.act(() => does(drawn.editor!)),
    card: (id) => document.querySelector<HTMLElement>(`.react-flow__node[data-id="${id}"]`)!,
  }
}
