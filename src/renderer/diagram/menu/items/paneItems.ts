import type { Point } from '#renderer/geometry/rectangles.ts'
import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'
import { kindLabel } from '#renderer/model/kinds/elementKinds.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { EditorParts } from '../../editorShell/editorParts.ts'
import { selectAllContent } from '../../edits/selectAllContent.ts'
import { addGroupAt } from '../../landscape/groupCards.ts'
import { landingAt } from '../../landscape/landingAt.ts'
import { allowedKindsOn } from '../../palette/allowedKindsOn.ts'
import { pasteCardsAt } from '../../shortcuts/copying.ts'
import type { BoardMenu, MenuPlace } from '../boardMenu.ts'
import { keysOf, LINE, whileBusy } from './menuRows.ts'

export function paneItems(menu: BoardMenu, { position }: MenuPlace): readonly MenuEntry[] {
  const { editor, t } = menu
  const { state, diagram, readOnly, view, layout, panel } = editor
  const selectAll = {
    label: t('menu.selectAll'),
    shortcut: keysOf('select-all', menu),
    onSelect: () => panel.choose(selectAllContent(state.model, diagram)),
  }
  const fitView = { label: t('menu.fitView'), shortcut: keysOf('fit-view', menu), onSelect: menu.fitView }
  if (readOnly) return [selectAll, fitView]

  const refused = whileBusy(menu)
  return [
    {
      label: t('menu.pasteHere'),
      shortcut: keysOf('paste', menu),
      refused: editor.clipboardRef.current ? undefined : t('menu.nothingToPaste'),
      onSelect: () => pasteCardsAt(editor, position, t),
    },
    ...addingItems(editor, position, t),
    LINE,
    selectAll,
    // Layouts tell of their failures themselves.
    { label: t('menu.tidy'), refused, onSelect: () => void layout.handleTidy().catch(() => {}) },
    {
      label: t('menu.routeConnections'),
      refused,
      onSelect: () => void layout.handleRouteEdges().catch(() => {}),
    },
    { label: t('menu.routeConnectionsAll'), refused, onSelect: () => void layout.handleRouteEdgesAll() },
    fitView,
    LINE,
    {
      label: t('menu.showGrid'),
      checked: view.showGrid,
      onSelect: () => view.setShowGrid((on) => !on),
    },
    {
      label: t('menu.snapToGrid'),
      checked: view.snapToGrid,
      onSelect: () => view.setSnapToGrid((on) => !on),
    },
  ]
}

function addingItems(editor: EditorParts, position: Point, t: Translate): readonly MenuEntry[] {
  const { diagram, props, state } = editor
  const isLandscape = diagram.kind === 'layer7'
  const onAddExisting = isLandscape ? props.ownership?.onAddExisting : undefined
  const at = { position, ...landingAt(diagram, position) }
  const kinds = allowedKindsOn(diagram).map((kind) => ({
    label: kindLabel(kind, t),
    onSelect: () => state.actions.addElement({ kind, ...at }),
  }))
  const existing = onAddExisting && { label: t('palette.existing'), onSelect: () => onAddExisting(at) }
  return [
    { label: t('menu.addHere'), items: existing ? [...kinds, existing] : kinds },
    ...(isLandscape
      ? [{ label: t('menu.addDomainGroupHere'), onSelect: () => addGroupAt(editor, position, t) }]
      : []),
  ]
}
