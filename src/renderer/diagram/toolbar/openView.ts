import type { EditorParts, LaidOutKind } from '../editorShell/editorParts.ts'

/** Shows a view: on a page of its own where its kind has one, else in the editor. */
export function openView(
  { props, state, showView }: Pick<EditorParts, 'props' | 'showView' | 'state'>,
  id: string,
): void {
  const view = state.model.diagrams.find((each) => each.id === id)
  const open = view && props.diagrams.open?.[view.kind as LaidOutKind]
  if (open) open(id)
  else showView(id)
}
