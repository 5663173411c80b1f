import { isAutoRoute, routeSides } from '#renderer/geometry/lineRoutes.ts'
import { type Side, SIDES } from '#renderer/geometry/sides.ts'
import { removeWaypoint } from '#renderer/geometry/waypoints.ts'
import type { MenuEntry, Submenu } from '#renderer/kit/surfaces/menuEntries.ts'
import { containersOf, landedEnd } from '#renderer/model/elements/landings.ts'
import { routeFor } from '#renderer/model/kinds/boardRoutes.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'

import { turnRefusal } from '../../edits/turnedLine.ts'
import type { BoardMenu, MenuPlace } from '../boardMenu.ts'
import { choicesOf, keysOf, LINE, whileBusy } from './menuRows.ts'

const LINE_SHAPES = ['smooth', 'orthogonal', 'straight', 'curved'] as const
const ATTACH_SIDES = ['auto', ...SIDES] as const

/** With a bend the menu is that of the bend's line, and can remove it too. */
export function lineItems(
  menu: BoardMenu,
  id: string,
  { position }: MenuPlace,
  bend?: number,
): readonly MenuEntry[] {
  const { editor, t } = menu
  const { state, diagram, layout, deletes } = editor
  const { model, actions } = state
  const line = model.relations.find((relation) => relation.id === id)
  if (!line || editor.readOnly) return []

  const route = routeFor(diagram, id)
  const bends = route?.waypoints ?? []
  const isPinned = route !== undefined && !isAutoRoute(route)
  return [
    { label: t('menu.addBend'), onSelect: () => actions.addBend(id, position, route) },
    ...(bend === undefined
      ? []
      : [
          {
            label: t('menu.removeBend'),
            onSelect: () => actions.setEdgeRoute(id, removeWaypoint(bends, bend)),
          },
        ]),
    {
      label: t('menu.removeAllBends'),
      refused: bends.length === 0 ? t('menu.noBendPoints') : undefined,
      onSelect: () => actions.setEdgeRoute(id, []),
    },

    LINE,
    {
      label: t(isPinned ? 'menu.unpinRoute' : 'menu.pinRoute'),
      onSelect: () => actions.setRouteSource(id, isPinned ? 'auto' : 'manual', route),
    },
    {
      label: t('menu.resetRoute'),
      refused: whileBusy(menu),
      onSelect: () => void layout.handleResetRoute(id),
    },
    attachItem(menu, id),
    {
      label: t('menu.lineShape'),
      items: choicesOf(
        LINE_SHAPES.map((value) => ({ value, label: t(`shape.${value}`) })),
        line.routing ?? 'smooth',
        (routing) => actions.updateConnection(id, { routing: routing === 'smooth' ? undefined : routing }),
      ),
    },
    directionItem(menu, line),
    ...landingItems(menu, line),

    LINE,
    { label: t('menu.editLabel'), onSelect: () => menu.editLabel(id) },
    {
      label: t('menu.resetLabelPosition'),
      refused: route?.labelPosition ? undefined : t('menu.labelAutomatic'),
      onSelect: () => actions.setEdgeLabelPosition(id),
    },
    {
      label: t('menu.deleteConnection'),
      shortcut: keysOf('delete', menu),
      final: true,
      onSelect: () => deletes.requestDeleteConnection(id),
    },
  ]
}

function attachItem(menu: BoardMenu, id: string): Submenu {
  const { editor, t } = menu
  const held = routeSides(routeFor(editor.diagram, id))
  const sidesAt = (end: 'sourceSide' | 'targetSide', label: string): Submenu => ({
    label,
    items: choicesOf<Side | 'auto'>(
      ATTACH_SIDES.map((value) => ({ value, label: t(`side.${value}`) })),
      held[end] ?? 'auto',
      (side) => void editor.layout.handleSetRouteSides(id, { [end]: side === 'auto' ? undefined : side }),
    ),
  })
  return {
    label: t('menu.attachAt'),
    refused: whileBusy(menu),
    items: [sidesAt('sourceSide', t('menu.attachSource')), sidesAt('targetSide', t('menu.attachTarget'))],
  }
}

function directionItem({ editor, t }: BoardMenu, line: Relation): Submenu {
  const { model, actions } = editor.state
  const refusal = turnRefusal(model, line)
  return {
    label: t('menu.direction'),
    items: [
      ...choicesOf(
        [
          { value: false, label: t('menu.oneWay') },
          { value: true, label: t('menu.twoWay') },
        ],
        line.isBidirectional ?? false,
        (isBidirectional) => actions.updateConnection(line.id, { isBidirectional }),
      ),
      {
        label: t('menu.reverse'),
        refused: refusal && t(refusal),
        onSelect: () => actions.turnConnection(line.id),
      },
    ],
  }
}

/** The containers at which a line at the application of the board may land. */
function landingItems({ editor, t }: BoardMenu, line: Relation): readonly Submenu[] {
  const { diagram, state } = editor
  const { model, actions } = state
  const { id, sourceId, targetId } = line
  const subject = diagram.kind === 'container' ? diagram.applicationElementId : undefined
  if (!subject) return []
  const end = landedEnd(line, subject, recordsById(model.elements))
  const landedOn = line.refines === undefined || !end ? undefined : line[`${end}Id`]
  const containers = containersOf(model.elements, subject)
  const mayLand = landedOn !== undefined || sourceId === subject || targetId === subject
  if (!mayLand || containers.length === 0) return []

  const land = landedOn === undefined ? actions.landInterface : actions.moveLanding
  return [
    {
      label: t('menu.landsOn'),
      items: [
        ...choicesOf(
          containers.map((container) => ({ value: container.id, label: container.name })),
          landedOn ?? '',
          (containerId) => land(id, containerId),
        ),
        ...(landedOn === undefined
          ? []
          : [LINE, { label: t('menu.backToBoundary'), onSelect: () => actions.removeLanding(id) }]),
      ],
    },
  ]
}
