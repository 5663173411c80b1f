import { kindLabel } from '#renderer/model/kinds/elementKinds.ts'

import type { CanvasMenuFacts, CanvasMenuItem } from '../canvasMenu.ts'
import { choicesOf, keysOf, refusedBy, separator } from './menuRows.ts'

export function paneItems(facts: CanvasMenuFacts): readonly CanvasMenuItem[] {
  const { t, readOnly } = facts
  const selectAll = {
    id: 'select-all',
    label: t('menu.selectAll'),
    action: 'select-all',
    ...keysOf('select-all', facts),
  }
  const fitView = {
    id: 'fit-view',
    label: t('menu.fitView'),
    action: 'fit-view',
    ...keysOf('fit-view', facts),
  }
  if (readOnly) return [selectAll, fitView]

  return [
    {
      id: 'paste-here',
      label: t('menu.pasteHere'),
      action: 'paste-here',
      ...keysOf('paste', facts),
      ...refusedBy(!facts.clipboardHasContent && t('menu.nothingToPaste')),
    },
    ...addingItems(facts),

    separator('sep-view'),
    selectAll,
    ...layoutItems(facts),
    fitView,

    separator('sep-grid'),
    {
      id: 'toggle-grid',
      label: t('menu.showGrid'),
      action: 'toggle-grid',
      checked: facts.showGrid ?? false,
    },
    {
      id: 'toggle-snap',
      label: t('menu.snapToGrid'),
      action: 'toggle-snap',
      checked: facts.snapToGrid ?? false,
    },
  ]
}

function addingItems({ t, diagramKind, allowedKinds = [], canAddExisting }: CanvasMenuFacts) {
  const isLandscape = diagramKind === 'layer7'
  const kinds = choicesOf({
    under: 'add',
    action: 'add-here',
    choices: allowedKinds.map((value) => ({ value, label: kindLabel(value, t) })),
    args: (kind) => ({ kind }),
  })
  const existing = { id: 'add-existing', label: t('palette.existing'), action: 'add-existing-here' }
  return [
    {
      id: 'add-here',
      label: t('menu.addHere'),
      children: isLandscape && canAddExisting ? [...kinds, existing] : kinds,
    },
    ...(isLandscape
      ? [
          {
            id: 'add-domain-group-here',
            label: t('menu.addDomainGroupHere'),
            action: 'add-domain-group-here',
          },
        ]
      : []),
  ]
}

function layoutItems({
  t,
  layoutBusy,
  canTidy,
  canRouteConnections,
  canRouteConnectionsAll,
}: CanvasMenuFacts): readonly CanvasMenuItem[] {
  const offered = (isOffered: boolean | undefined, action: string, label: string) =>
    isOffered ? [{ id: action, label, action, ...refusedBy(layoutBusy && t('menu.layoutBusy')) }] : []
  return [
    ...offered(canTidy, 'tidy', t('menu.tidy')),
    ...offered(canRouteConnections, 'route-connections', t('menu.routeConnections')),
    ...offered(canRouteConnectionsAll, 'route-connections-all', t('menu.routeConnectionsAll')),
  ]
}
