import type { Zone } from '#renderer/geometry/boardLimits.ts'
import { kindLabel } from '#renderer/model/kinds/elementKinds.ts'
import { LIFECYCLE_ORDER } from '#renderer/model/kinds/lifecycle.ts'

import type { CanvasMenuFacts, CanvasMenuItem, ElementFacts } from '../canvasMenu.ts'
import { choicesOf, keysOf, refusedBy, separator } from './menuRows.ts'

const ZONES: readonly Zone[] = ['actors', 'inputChannels', 'landscape', 'externalSystems', 'management']

export function nodeItems(facts: CanvasMenuFacts): readonly CanvasMenuItem[] {
  const { element, readOnly } = facts
  if (!element) return []
  return [...openingItems(element, facts), ...(readOnly ? [] : editingItems(element, facts))]
}

function openingItems(element: ElementFacts, facts: CanvasMenuFacts): readonly CanvasMenuItem[] {
  const { t, readOnly } = facts
  const inside = insideOf(element)
  return [
    {
      id: 'open-documentation',
      label: t('menu.openDocumentation'),
      action: 'open-documentation',
      ...keysOf('open-documentation', facts),
    },
    ...(inside ? [{ id: 'open-container', label: t(inside), action: 'open-container' }] : []),
    ...(!inside && element.kind === 'application' && !readOnly
      ? [{ id: 'create-container', label: t('menu.createContainer'), action: 'create-container' }]
      : []),
  ]
}

/** What opens behind the card, by its text key. */
function insideOf({ kind, standIn, hasContainerDiagram }: ElementFacts): string | undefined {
  if (kind === 'platform') return 'menu.platformReport'
  if (kind === 'platformService') return 'menu.serviceReport'
  if (kind !== 'application') return undefined
  if (standIn) return 'menu.openOwner'
  return hasContainerDiagram ? 'menu.openContainer' : undefined
}

function editingItems(element: ElementFacts, facts: CanvasMenuFacts): readonly CanvasMenuItem[] {
  const { t } = facts
  const { standIn, iconKey, lifecycle } = element
  const isSubject = element.isBoundaryApplication && t('menu.boundaryApplication')
  /** What another scope defines is changed there. */
  const ifOwn = (...items: readonly CanvasMenuItem[]) => (standIn ? [] : items)
  return [
    { id: 'create-drawing', label: t('menu.createDrawing'), action: 'create-drawing' },
    ...ifOwn({ id: 'rename', label: t('menu.rename'), action: 'rename', ...keysOf('rename', facts) }),
    { id: 'start-connection', label: t('menu.startConnection'), action: 'start-connection' },
    {
      id: 'icon',
      label: t('menu.icon'),
      action: 'pick-icon',
      ...(iconKey !== undefined && { icon: iconKey }),
    },
    ...ifOwn(lifecycleItem(facts, { chosen: lifecycle }), changeKindItem(element, facts)),
    ...(facts.diagramKind === 'layer7' ? placeItems(element, facts) : []),

    separator('sep-edit'),
    ...ifOwn({
      id: 'duplicate',
      label: t('menu.duplicate'),
      action: 'duplicate',
      ...keysOf('duplicate', facts),
    }),
    { id: 'copy', label: t('menu.copy'), action: 'copy', ...keysOf('copy', facts) },
    { id: 'cut', label: t('menu.cut'), action: 'cut', ...keysOf('cut', facts), ...refusedBy(isSubject) },

    separator('sep-delete'),
    // Without a chord: the key for deleting asks which of the two is meant.
    {
      id: 'remove-from-diagram',
      label: t('menu.removeFromDiagram'),
      action: 'remove-from-diagram',
      ...refusedBy(isSubject),
    },
    {
      id: 'delete-from-model',
      label: t('menu.deleteFromModel'),
      action: 'delete-from-model',
      danger: true,
    },
  ]
}

export function lifecycleItem(
  { t }: CanvasMenuFacts,
  held: { readonly chosen?: ElementFacts['lifecycle'] } = {},
): CanvasMenuItem {
  const choices = LIFECYCLE_ORDER.map((value) => ({ value, label: t(`lifecycle.${value}`) }))
  return {
    id: 'lifecycle',
    label: t('menu.lifecycle'),
    children: choicesOf({
      under: 'lifecycle',
      action: 'set-lifecycle',
      choices,
      ...held,
      args: (lifecycle) => ({ lifecycle }),
    }),
  }
}

function changeKindItem(
  { changeableKinds, kindChangeRefusal }: ElementFacts,
  { t }: CanvasMenuFacts,
): CanvasMenuItem {
  const item = { id: 'change-kind', label: t('menu.changeKind') }
  if (changeableKinds.length === 0) {
    const reason = t(kindChangeRefusal ?? 'kindChange.notAllowedHere')
    return { ...item, action: 'change-kind', ...refusedBy(reason) }
  }
  const choices = changeableKinds.map((value) => ({ value, label: kindLabel(value, t) }))
  return {
    ...item,
    children: choicesOf({
      under: 'change-kind',
      action: 'change-kind',
      choices,
      args: (newKind) => ({ newKind }),
    }),
  }
}

/** On a landscape board a card stands in a band, and in the landscape perhaps in a group. */
function placeItems(
  { zone = 'landscape', group }: ElementFacts,
  { t, groups = [] }: CanvasMenuFacts,
): readonly CanvasMenuItem[] {
  const zones: CanvasMenuItem = {
    id: 'move-to-zone',
    label: t('menu.moveToZone'),
    children: choicesOf({
      under: 'zone',
      action: 'move-to-zone',
      choices: ZONES.map((value) => ({ value, label: t(`zoneMenu.${value}`) })),
      chosen: zone,
      args: (next) => ({ zone: next }),
    }),
  }
  if (zone !== 'landscape' || (groups.length === 0 && group === undefined)) return [zones]

  const choices = groups.map(({ id, name }) => ({ value: id, label: name }))
  return [
    zones,
    {
      id: 'domain-group',
      label: t('menu.domainGroup'),
      children: [
        ...choicesOf({
          under: 'group',
          action: 'set-domain-group',
          choices,
          chosen: group ?? '',
          args: (next) => ({ group: next }),
        }),
        {
          id: 'group-none',
          label: t('common.none'),
          action: 'set-domain-group',
          args: {},
          checked: group === undefined,
        },
      ],
    },
  ]
}
