import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'
import { kindLabel } from '#renderer/model/kinds/elementKinds.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { changeableKinds } from '../../edits/kindChange.ts'
import type { ElementInspectorProps } from './inspectorArguments.ts'

interface MenuOptions {
  /** Offers to make a drawing about the element. */
  readonly drawing?: boolean
  /** Offers to change the kind. */
  readonly kinds?: boolean
}

/** What can be done with an element as a whole; nothing where it is only read. */
export function elementMenu(
  props: ElementInspectorProps,
  t: Translate,
  { drawing = false, kinds = true }: MenuOptions = {},
): readonly MenuEntry[] {
  const { element, model, diagram, readOnly, actions, owned, move } = props
  const { onCreateDrawing, onRequestDelete } = props
  const onReplace = replaceOf(props)
  if (readOnly) return []

  const others = kinds && diagram.id !== '' ? changeableKinds(model, diagram, element.id) : []
  const isSubject = diagram.kind === 'container' && diagram.applicationElementId === element.id
  return [
    ...(move ? [{ label: move.label, detail: move.tip, onSelect: move.onMove }] : []),
    ...(others.length > 0
      ? [
          {
            label: t('menu.changeKind'),
            items: others.map((kind) => ({
              label: kindLabel(kind, t),
              onSelect: () => actions.changeElementKind(element.id, kind),
            })),
          },
        ]
      : []),
    ...(drawing && onCreateDrawing
      ? [{ label: t('menu.createDrawing'), onSelect: () => onCreateDrawing(element.id) }]
      : []),
    // The row of the successor offers it too, but is left out while there is none.
    ...(onReplace && !owned?.fields.includes('successorId')
      ? [{ label: t('field.replace'), onSelect: () => onReplace(element.id) }]
      : []),
    ...(onRequestDelete
      ? [
          {
            label: t(isSubject ? 'element.deleteApplication' : 'element.removeDelete'),
            final: true,
            onSelect: onRequestDelete,
          },
        ]
      : []),
  ]
}

/** A plan makes an application of what takes over, so it replaces nothing else. */
export function replaceOf({
  element,
  onReplace,
}: Pick<ElementInspectorProps, 'element' | 'onReplace'>): ElementInspectorProps['onReplace'] {
  return element.kind === 'application' ? onReplace : undefined
}
