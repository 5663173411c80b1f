import type { EditorProps, LaidOutKind } from '../editorShell/editorParts.ts'

/** Shows a view: on a page of its own where its kind has one, else in the editor. */
export function openView(
  { document, diagrams }: Pick<EditorProps, 'diagrams' | 'document'>,
  id: string,
): void {
  const view = document.model.diagrams.find((each) => each.id === id)
  const open = view && diagrams.open?.[view.kind as LaidOutKind]
  if (open) open(id)
  else document.onActiveDiagramChange(id)
}
