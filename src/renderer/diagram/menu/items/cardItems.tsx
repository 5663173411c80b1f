/*
 * Builds the menu of a single card. `cardItems` finds the element and joins two parts: rows that
 * open something, which a read-only board keeps as well, and rows that edit, which it does not.
 * Nothing is changed while the rows are built; the work happens in their `onSelect`, through the
 * editor's actions, its requests or the menu's own callbacks. Submenus mark the current value
 * through `choicesOf`, and a row that may not act carries its reason in `refused`.
 */
import { useResolvedLogo } from '#renderer/kit/logos/logoLibrary.ts'
import { LogoMark } from '#renderer/kit/logos/LogoMark.tsx'
import type { MenuEntry, Submenu } from '#renderer/kit/surfaces/menuEntries.ts'
import { isSubject } from '#renderer/model/boards/applicationBoundary.ts'
import { isStandIn } from '#renderer/model/elements/standIns.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { kindLabel } from '#renderer/model/kinds/elementKinds.ts'
import { placedNode } from '#renderer/model/kinds/placements.ts'
import { LIFECYCLE_ORDER } from '#shared/vocabulary.ts'

import { EMPTY_SELECTION, selectElement } from '../../edits/boardSelection.ts'
import { canChangeKind, changeableKinds } from '../../edits/kindChange.ts'
import { ZONES } from '../../items/readingOrder.ts'
import { allowedKindsOn } from '../../palette/allowedKindsOn.ts'
import { copyCards, cutCards, duplicateCards } from '../../shortcuts/copying.ts'
import type { BoardMenu, MenuPlace } from '../boardMenu.ts'
import { moveToZone } from '../moveCard.ts'
import { choicesOf, keysOf, LINE } from './menuRows.ts'

/**
 * An id that is no longer in the model gives an empty menu instead of an error.
 */
export function cardItems(menu: BoardMenu, id: string, at: MenuPlace): readonly MenuEntry[] {
  const { state, readOnly } = menu.editor
  const element = state.model.elements.find((each) => each.id === id)
  if (!element) return []
  return [...openingItems(menu, element), ...(readOnly ? [] : editingItems(menu, element, at))]
}

function openingItems(menu: BoardMenu, element: Element): readonly MenuEntry[] {
  const { editor, t } = menu
  const { onOpenDocumentation, diagrams } = editor.props
  const { onCreateContainer } = diagrams
  const { id, kind } = element
  // What lies behind the card brings its own label and way to open it. Drawing an inside is
  // offered only where this is absent, so the two rows never appear together.
  const behind = editor.clicks.placeBehind(id)
  // Creating a container board is an edit, so read-only is checked here although these rows are
  // otherwise shown on such boards too.
  const mayHaveInside = kind === 'application' && !isStandIn(element) && !editor.readOnly
  return [
    ...(onOpenDocumentation
      ? [
          {
            label: t('menu.openDocumentation'),
            shortcut: keysOf('open-documentation', menu),
            // The handler comes from the editor's props, and without it the row is left out rather
            // than refused.
            onSelect: () => onOpenDocumentation(id),
          },
        ]
      : []),
    ...(behind ? [{ label: behind.label, onSelect: behind.open }] : []),
    ...(!behind && mayHaveInside && onCreateContainer
      ? [{ label: t('menu.createContainer'), onSelect: () => onCreateContainer(id) }]
      : []),
  ]
}

/**
 * Rows wrapped in `ifOwn` vanish for an element of another scope, while those that concern only
 * this board, such as cutting or removing the card, stay.
 */
function editingItems(menu: BoardMenu, element: Element, { screen }: MenuPlace): readonly MenuEntry[] {
  const { editor, t } = menu
  const { state, diagram, panel, requests, deletes, props } = editor
  const { onCreateDrawingFor } = props.diagrams
  const { id, iconKey } = element
  // Holds the reason itself, not a flag: it goes straight into `refused` of the rows that would
  // take the card off the board, and `undefined` leaves them free to act.
  const isFixed = isSubject(diagram, id) ? t('menu.boundaryApplication') : undefined
  /** What another scope defines is changed there. */
  const ifOwn = (...items: readonly MenuEntry[]) => (isStandIn(element) ? [] : items)
  return [
    ...(onCreateDrawingFor
      ? [{ label: t('menu.createDrawing'), onSelect: () => onCreateDrawingFor(id) }]
      : []),
    ...ifOwn({
      label: t('menu.rename'),
      shortcut: keysOf('rename', menu),
      onSelect: () => requests.requestRename(id),
    }),
    {
      label: t('menu.startConnection'),
      onSelect() {
        // The card is selected before the connection is started from it.
        panel.choose(selectElement(id))
        menu.startConnection(id)
      },
    },
    {
      label: t('menu.icon'),
      icon: iconKey === undefined ? undefined : <Logo of={iconKey} />,
      // The picker is given the screen point of the menu, not the position on the board.
      onSelect: () => menu.pickIcon(id, screen),
    },
    ...ifOwn(lifecycleItem(menu, element), changeKindItem(menu, id)),
    ...(diagram.kind === 'layer7' ? placeItems(menu, id) : []),

    LINE,
    ...ifOwn({
      label: t('menu.duplicate'),
      shortcut: keysOf('duplicate', menu),
      onSelect: () => duplicateCards(editor, [id], t),
    }),
    { label: t('menu.copy'), shortcut: keysOf('copy', menu), onSelect: () => void copyCards(editor, [id]) },
    {
      label: t('menu.cut'),
      shortcut: keysOf('cut', menu),
      refused: isFixed,
      // `cutCards` takes a whole selection, so one is made with this card alone, whatever else is
      // selected.
      onSelect: () => cutCards(editor, { ...EMPTY_SELECTION, elementIds: [id] }),
    },

    LINE,
    // Without a chord: the key for deleting asks which of the two is meant.
    {
      label: t('menu.removeFromDiagram'),
      refused: isFixed,
      onSelect: () => state.actions.removeFromDiagram(id),
    },
    { label: t('menu.deleteFromModel'), final: true, onSelect: () => deletes.setDeleteTarget(id) },
  ]
}

/**
 * A component of its own because the logo is looked up by a hook, which cannot be called from the
 * plain functions that build the rows. Until there is a logo it draws nothing.
 */
function Logo({ of }: { readonly of: string }) {
  const logo = useResolvedLogo(of)
  return logo && <LogoMark logo={logo} decorative />
}

function lifecycleItem({ editor, t }: BoardMenu, { id, lifecycle }: Element): Submenu {
  return {
    label: t('menu.lifecycle'),
    items: choicesOf(
      LIFECYCLE_ORDER.map((value) => ({ value, label: t(`lifecycle.${value}`) })),
      lifecycle,
      (next) => editor.state.actions.updateElements([id], { lifecycle: next }),
    ),
  }
}

/**
 * Offers the kinds the element may take on this board. With none the submenu is refused, and
 * `whyNot` is called only then to find the reason.
 */
function changeKindItem({ editor, t }: BoardMenu, id: string): Submenu {
  const { state, diagram } = editor
  const { model, actions } = state
  const kinds = changeableKinds(model, diagram, id)
  const whyNot = () => {
    const refusals = allowedKindsOn(diagram).map((kind) => canChangeKind(model, diagram, id, kind))
    // The element's present kind is refused merely for being the same, which would explain
    // nothing. If an application is refused `application` as the same kind and `actor` for another
    // reason, the second is shown.
    const refusal = refusals.find((change) => !change.ok && change.reason !== 'kindChange.sameKind')
    // When no other refusal is found, the general reason is used. Testing `ok` again narrows the
    // type so that `reason` can be read.
    return refusal && !refusal.ok ? refusal.reason : 'kindChange.notAllowedHere'
  }
  return {
    label: t('menu.changeKind'),
    refused: kinds.length === 0 ? t(whyNot()) : undefined,
    items: kinds.map((kind) => ({
      label: kindLabel(kind, t),
      onSelect: () => actions.changeElementKind(id, kind),
    })),
  }
}

/** On a landscape board a card stands in a band, and in the landscape perhaps in a group. */
function placeItems(menu: BoardMenu, id: string): readonly Submenu[] {
  const { editor, t } = menu
  const { groups = [] } = editor.diagram
  // A card without a stored zone counts as standing in the landscape, and so does one that has no
  // placement here.
  const { zone = 'landscape', group } = placedNode(editor.diagram, id) ?? {}
  const bands: Submenu = {
    label: t('menu.moveToZone'),
    items: choicesOf(
      ZONES.map((value) => ({ value, label: t(`zoneMenu.${value}`) })),
      zone,
      (next) => moveToZone(editor, id, next),
    ),
  }
  // Groups exist only in the landscape, so elsewhere the bands are all there is to choose. A card
  // that still names a group keeps the second submenu even when the board lists none, so that
  // “None” can take it out.
  if (zone !== 'landscape' || (groups.length === 0 && group === undefined)) return [bands]
  return [
    bands,
    {
      label: t('menu.domainGroup'),
      items: choicesOf(
        [
          ...groups.map(({ id: value, name }) => ({ value, label: name })),
          { value: undefined, label: t('common.none') },
        ],
        group,
        (next) => editor.state.actions.setDomainGroup(id, next),
      ),
    },
  ]
}
