import './boardEditor.css'
import { ReactFlowProvider } from '@xyflow/react'

import { LogoLibraryProvider } from '#renderer/kit/logos/LogoLibraryProvider.tsx'
import type { LogoEntry } from '#renderer/model/scopes/scopeContent.ts'

import { allowedKindsOn } from '../palette/allowedKindsOn.ts'
import { ElementPalette } from '../palette/ElementPalette.tsx'
import { BoardCanvas } from './BoardPane.tsx'
import type { EditorProps } from './editorParts.ts'
import { useEditorParts } from './useEditorParts.ts'

const NO_LOGOS: readonly LogoEntry[] = []

/** The editor of the boards of an open scope. */
export function SolutionDesignEditor(props: EditorProps) {
  return (
    <ReactFlowProvider>
      <LogoLibraryProvider library={props.logos?.library ?? NO_LOGOS}>
        <EditorBody {...props} />
      </LogoLibraryProvider>
    </ReactFlowProvider>
  )
}

function EditorBody(props: EditorProps) {
  const { parts, activeDiagram } = useEditorParts(props)
  if (!activeDiagram) return null
  return (
    <div className="bk-editor">
      <div className="bk-editor__row">
        {!parts.readOnly && (
          <ElementPalette
            kinds={allowedKindsOn(activeDiagram)}
            onPress={(kind) => {
              if (kind !== 'domainGroup') parts.state.actions.addElement({ kind })
            }}
          />
        )}
        <BoardCanvas parts={parts} view={activeDiagram} />
      </div>
    </div>
  )
}
