import type { EditorProps } from '#renderer/diagram/editorShell/editorParts.ts'
import { historyOf } from '#renderer/model/history/subjectPlace.ts'
import { usePictureFiles } from '#renderer/records/pictures/pictureFiles.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { useWorkspace } from '../workspaceParts.ts'
import { laidOutViews, openingEach } from './laidOutViews.tsx'
import { useRecordsAbout } from './useRecordsAbout.ts'

/** What the editor of the views asks of the open scope's screen; the page of an element's record asks the same. */
export function useEditorProps(): EditorProps {
  const { savePicture } = usePictureFiles()
  const { ancestry, commands, moves, services, todayDay } = useParts()
  const parts = useWorkspace()
  const records = useRecordsAbout()
  const { diagrams, pages, session } = parts
  const { prefs, s, toasts } = services
  const { notify } = toasts
  return {
    viewing: parts.viewing,
    diagrams: {
      onCreateLayer7: diagrams.onCreateLayer7Diagram,
      onNewView: parts.drawings.chooseView,
      onCreateContainer: diagrams.onCreateContainerDiagram,
      onCreateDrawingFor: parts.drawings.createFor,
      onRename: diagrams.onRenameDiagram,
      onDuplicate: diagrams.onDuplicateDiagram,
      onDelete: diagrams.requestDeleteDiagram,
      onHistory: (id) => moves.go(historyOf('diagram', id)),
      onOpenPlatformReport: pages.openPlatformReport,
      onOpenServiceReport: pages.openServiceReport,
      open: openingEach(pages.openView),
    },
    pages: laidOutViews,
    plans: { list: session.model.transitions ?? [], onOpen: pages.openPlan },
    records,
    onShowView: pages.openView,
    onOpenDocumentation: pages.openDocumentation,
    ownership: parts.ownership,
    requests: parts.requests,
    notify,
    preferences: { initial: prefs.preferences, onChange: prefs.savePreferences },
    onRequestLogoUpload: parts.pickers.logo.open,
    today: todayDay,
    onForceSave: () => void parts.document.forceSave(),
    onShowShortcuts: () => commands.bus.send({ type: 'shortcuts' }),
    onHandle: parts.renderer.onEditorHandle,
    client: ancestry.groupClient || ancestry.groupName,
    savePicture: (name, png, drawnInMs) => savePicture(name, png, 'boardExport', drawnInMs),
    onExportImagesMissing: (labels) =>
      notify(s('shell.imagesMissing', { labels: labels.join(', ') }), 'warning'),
  }
}
