import { SIDES } from '#renderer/geometry/sides.ts'

import type { CanvasMenuFacts, CanvasMenuItem, ConnectionFacts, MenuArgs } from '../canvasMenu.ts'
import { choicesOf, keysOf, refusedBy, separator } from './menuRows.ts'

const LINE_SHAPES = ['smooth', 'orthogonal', 'straight', 'curved'] as const
const ATTACH_SIDES = ['auto', ...SIDES] as const

/** With a bend the menu is that of the bend's line, and can remove it too. */
export function lineItems(facts: CanvasMenuFacts, bend?: number): readonly CanvasMenuItem[] {
  const { connection: line, readOnly, t } = facts
  if (!line || readOnly) return []
  const busy = facts.layoutBusy && t('menu.layoutBusy')
  return [
    { id: 'add-bend', label: t('menu.addBend'), action: 'add-bend' },
    ...(bend === undefined
      ? []
      : [{ id: 'remove-bend', label: t('menu.removeBend'), action: 'remove-bend' }]),
    {
      id: 'remove-all-bends',
      label: t('menu.removeAllBends'),
      action: 'remove-all-bends',
      ...refusedBy(line.waypointCount === 0 && t('menu.noBendPoints')),
    },

    separator('sep-route'),
    {
      id: 'pin-route',
      label: t(line.route === 'manual' ? 'menu.unpinRoute' : 'menu.pinRoute'),
      action: 'pin-route',
    },
    { id: 'reset-route', label: t('menu.resetRoute'), action: 'reset-route', ...refusedBy(busy) },
    attachAtSubmenu(line, facts),
    {
      id: 'line-shape',
      label: t('menu.lineShape'),
      children: choicesOf({
        under: 'shape',
        action: 'set-line-shape',
        choices: LINE_SHAPES.map((value) => ({ value, label: t(`shape.${value}`) })),
        chosen: line.routing ?? 'smooth',
        args: (routing) => (routing === 'smooth' ? {} : { routing }),
      }),
    },
    directionSubmenu(line, facts),
    ...landsOnSubmenu(line, facts),

    separator('sep-label'),
    { id: 'edit-label', label: t('menu.editLabel'), action: 'edit-label' },
    {
      id: 'reset-label-position',
      label: t('menu.resetLabelPosition'),
      action: 'reset-label-position',
      ...refusedBy(!line.hasLabelPosition && t('menu.labelAutomatic')),
    },

    separator('sep-delete'),
    {
      id: 'delete-connection',
      label: t('menu.deleteConnection'),
      action: 'delete-connection',
      danger: true,
      ...keysOf('delete', facts),
    },
  ]
}

function attachAtSubmenu(line: ConnectionFacts, { t, layoutBusy }: CanvasMenuFacts): CanvasMenuItem {
  const sidesAt = (attachEnd: NonNullable<MenuArgs['attachEnd']>, label: string): CanvasMenuItem => ({
    id: `attach-${attachEnd}`,
    label,
    children: choicesOf({
      under: `attach-${attachEnd}`,
      action: 'attach-at',
      choices: ATTACH_SIDES.map((value) => ({ value, label: t(`side.${value}`) })),
      chosen: line[`${attachEnd}Side`] ?? 'auto',
      args: (side) => ({ attachEnd, ...(side !== 'auto' && { attachSide: side }) }),
    }).map((item) => ({ ...item, ...refusedBy(layoutBusy && t('menu.layoutBusy')) })),
  })
  return {
    id: 'attach-at',
    label: t('menu.attachAt'),
    children: [sidesAt('source', t('menu.attachSource')), sidesAt('target', t('menu.attachTarget'))],
  }
}

function directionSubmenu(
  { isBidirectional, turnRefusal }: ConnectionFacts,
  { t }: CanvasMenuFacts,
): CanvasMenuItem {
  const action = 'set-direction'
  return {
    id: 'direction',
    label: t('menu.direction'),
    children: [
      {
        id: 'direction-one-way',
        label: t('menu.oneWay'),
        action,
        args: { direction: 'one-way' },
        checked: !isBidirectional,
      },
      {
        id: 'direction-two-way',
        label: t('menu.twoWay'),
        action,
        args: { direction: 'two-way' },
        checked: isBidirectional,
      },
      {
        id: 'direction-reverse',
        label: t('menu.reverse'),
        action,
        args: { direction: 'reverse' },
        ...refusedBy(turnRefusal && t(turnRefusal)),
      },
    ],
  }
}

/** The containers at which an interface of the board's application may land. */
function landsOnSubmenu(
  { landsOn = [], isLanding, landedOn }: ConnectionFacts,
  { t }: CanvasMenuFacts,
): readonly CanvasMenuItem[] {
  if (landsOn.length === 0) return []
  const containers = choicesOf({
    under: 'lands-on',
    action: 'lands-on',
    choices: landsOn.map(({ id, name }) => ({ value: id, label: name })),
    chosen: landedOn ?? '',
    args: (containerId) => ({ containerId }),
  })
  const back = { id: 'lands-on-boundary', label: t('menu.backToBoundary'), action: 'lands-on' }
  return [
    {
      id: 'lands-on',
      label: t('menu.landsOn'),
      children: isLanding ? [...containers, separator('sep-lands-on'), back] : containers,
    },
  ]
}
