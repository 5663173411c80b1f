import type { AlignAxis } from '#renderer/geometry/alignment.ts'

import type { CanvasMenuFacts, CanvasMenuItem } from '../canvasMenu.ts'
import { choicesOf, keysOf, refusedBy, separator } from './menuRows.ts'
import { lifecycleItem } from './nodeItems.ts'

const ALIGNMENTS: readonly AlignAxis[] = ['left', 'centerX', 'right', 'top', 'centerY', 'bottom']
const SPACED_FROM = 3

export function selectionItems(facts: CanvasMenuFacts): readonly CanvasMenuItem[] {
  const { selection, readOnly, diagramKind, t } = facts
  if (!selection || readOnly) return []
  return [
    {
      id: 'align',
      label: t('menu.align'),
      children: choicesOf({
        under: 'align',
        action: 'align',
        choices: ALIGNMENTS.map((value) => ({ value, label: t(`align.${value}`) })),
        args: (alignAxis) => ({ alignAxis }),
      }),
    },
    {
      id: 'distribute',
      label: t('menu.distribute'),
      children: choicesOf({
        under: 'distribute',
        action: 'distribute',
        choices: [
          { value: 'horizontal', label: t('menu.distributeHorizontally') },
          { value: 'vertical', label: t('menu.distributeVertically') },
        ],
        args: (distributeAxis) => ({ distributeAxis }),
      }),
      ...refusedBy(selection.elementCount < SPACED_FROM && t('menu.needThreeElements')),
    },
    {
      ...lifecycleItem(facts),
      ...refusedBy(selection.ownCount === 0 && t('menu.definedElsewhere')),
    },
    ...(diagramKind === 'layer7'
      ? [
          {
            id: 'group-into-domain-group',
            label: t('menu.groupIntoDomainGroup'),
            action: 'group-into-domain-group',
            ...refusedBy(selection.landscapeCount === 0 && t('menu.needLandscapeElements')),
          },
        ]
      : []),

    separator('sep-edit'),
    { id: 'copy', label: t('menu.copy'), action: 'copy', ...keysOf('copy', facts) },
    {
      id: 'delete-selection',
      label: t('menu.delete'),
      action: 'delete-selection',
      danger: true,
      ...keysOf('delete', facts),
    },
  ]
}
