import { useState } from 'react'

import { SolutionDesignEditor } from '#renderer/diagram/editorShell/SolutionDesignEditor.tsx'
import { usePlaceHost } from '#renderer/kit/pages/placeHostContext.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'
import { ShellBoundary } from '#renderer/shell/window/ShellBoundary.tsx'

import { ReplaceHost } from '../dialogs/ReplaceHost.tsx'
import { savePicture } from '../files/savePicture.ts'
import { useWorkspace } from '../workspaceParts.ts'
import { laidOutViews, openingEach } from './laidOutViews.tsx'

/** The editor of the scope's views. Nothing reaches it while a page stands over it. */
export function WorkspaceEditor() {
  const parts = useWorkspace()
  const { diagnostics, documents } = useShell()
  const { ancestry, services, todayDay } = useParts()
  const { diagrams, pages, session } = parts
  const { model } = session
  const { prefs, s, toasts } = services
  const { notify } = toasts
  const pageUp = usePlaceHost()?.pageUp ?? false
  const [replacing, replace] = useState<string>()
  return (
    <div style={{ display: 'contents' }} inert={pageUp}>
      <ShellBoundary where="editor">
        <SolutionDesignEditor
          key={session.editorKey}
          viewing={parts.viewing}
          diagrams={{
            onCreateLayer7: diagrams.onCreateLayer7Diagram,
            onNewView: parts.drawings.chooseView,
            onCreateContainer: diagrams.onCreateContainerDiagram,
            onRename: diagrams.onRenameDiagram,
            onDuplicate: diagrams.onDuplicateDiagram,
            onDelete: diagrams.requestDeleteDiagram,
            onOpenPlatformReport: pages.openPlatformReport,
            onOpenServiceReport: pages.openServiceReport,
            open: openingEach(pages.openView),
          }}
          pages={laidOutViews}
          plans={pages.openPlan && { list: model.transitions ?? [], onOpen: pages.openPlan }}
          onShowView={pages.openView}
          onOpenDocumentation={pages.openDocumentation}
          ownership={parts.ownership}
          onReplace={parts.takesSteps ? replace : undefined}
          requests={{ focus: parts.requests.focus }}
          notify={notify}
          preferences={{ initial: prefs.preferences, onChange: prefs.savePreferences }}
          onRequestLogoUpload={parts.pickers.logo.open}
          today={todayDay}
          onForceSave={() => void parts.document.document.forceSave()}
          onHandle={parts.renderer.onEditorHandle}
          client={ancestry.groupClient || ancestry.groupName}
          savePicture={(name, png, drawnInMs) =>
            savePicture({ diagnostics, documents, notify, s }, name, png, 'boardExport', drawnInMs)
          }
          onExportImagesMissing={(labels) =>
            notify(s('shell.imagesMissing', { labels: labels.join(', ') }), 'warning')
          }
        />
        {replacing !== undefined && <ReplaceHost elementId={replacing} onClose={() => replace(undefined)} />}
      </ShellBoundary>
    </div>
  )
}
