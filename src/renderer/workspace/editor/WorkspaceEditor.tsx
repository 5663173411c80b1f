import { SolutionDesignEditor } from '#renderer/diagram/editorShell/SolutionDesignEditor.tsx'
import { ErrorBoundary } from '#renderer/kit/errors/ErrorBoundary.tsx'
import { usePlaceHost } from '#renderer/kit/pages/placeHostContext.ts'

import { savePicture } from '../files/savePicture.ts'
import type { WorkspaceParts } from '../workspaceParts.ts'

/** The editor of the scope's views. Nothing reaches it while a page stands over it. */
export function WorkspaceEditor({ parts }: { readonly parts: WorkspaceParts }) {
  const { props, diagrams } = parts
  const { diagnostics, crash, hostMenu } = props.host
  const { notify, s, today } = props.shell
  const pageUp = usePlaceHost()?.pageUp ?? false
  return (
    <div style={{ display: 'contents' }} inert={pageUp}>
      <ErrorBoundary where="editor" diagnostics={diagnostics} controls={crash}>
        <SolutionDesignEditor
          key={parts.session.editorKey}
          viewing={parts.viewing}
          hostOwnsUndo={hostMenu}
          diagrams={{
            onCreateLayer7: diagrams.onCreateLayer7Diagram,
            onCreateContainer: diagrams.onCreateContainerDiagram,
            onRename: diagrams.onRenameDiagram,
            onDuplicate: diagrams.onDuplicateDiagram,
            onDelete: diagrams.requestDeleteDiagram,
          }}
          ownership={parts.ownership}
          requests={{ focus: parts.requests.focus }}
          notify={notify}
          preferences={props.preferences}
          onRequestLogoUpload={parts.pickers.logo.open}
          today={today}
          onForceSave={() => void parts.document.document.forceSave()}
          onHandle={parts.renderer.onEditorHandle}
          client={props.tree.groupClient || props.tree.groupName}
          savePicture={(name, png, drawnInMs) => savePicture(parts, name, png, 'boardExport', drawnInMs)}
          onExportImagesMissing={(labels) =>
            notify(s('shell.imagesMissing', { labels: labels.join(', ') }), 'warning')
          }
        />
      </ErrorBoundary>
    </div>
  )
}
