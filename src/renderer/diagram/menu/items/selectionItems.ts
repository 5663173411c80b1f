import type { AlignAxis } from '#renderer/geometry/alignment.ts'
import type { MenuEntry, Submenu } from '#renderer/kit/surfaces/menuEntries.ts'
import { isStandIn } from '#renderer/model/elements/standIns.ts'
import { LIFECYCLE_ORDER } from '#shared/vocabulary.ts'

import { alignCards, distributeCards } from '../../canvas/arrangeCards.ts'
import { standsInLandscape } from '../../edits/boxAroundCards.ts'
import { groupCards } from '../../landscape/groupCards.ts'
import { copyCards } from '../../shortcuts/copying.ts'
import type { BoardMenu } from '../boardMenu.ts'
import { keysOf, LINE } from './menuRows.ts'

const ALIGNMENTS: readonly AlignAxis[] = ['left', 'centerX', 'right', 'top', 'centerY', 'bottom']
const SPACED_FROM = 3

export function selectionItems(menu: BoardMenu, ids: readonly string[]): readonly MenuEntry[] {
  const { editor, t } = menu
  const { diagram, state, deletes } = editor
  if (editor.readOnly) return []
  return [
    {
      label: t('menu.align'),
      items: ALIGNMENTS.map((axis) => ({
        label: t(`align.${axis}`),
        onSelect: () => alignCards(editor, ids, axis),
      })),
    },
    {
      label: t('menu.distribute'),
      refused: ids.length < SPACED_FROM ? t('menu.needThreeElements') : undefined,
      items: [
        {
          label: t('menu.distributeHorizontally'),
          onSelect: () => distributeCards(editor, ids, 'horizontal'),
        },
        { label: t('menu.distributeVertically'), onSelect: () => distributeCards(editor, ids, 'vertical') },
      ],
    },
    lifecycleItem(menu, ids),
    ...(diagram.kind === 'layer7'
      ? [
          {
            label: t('menu.groupIntoDomainGroup'),
            refused: ids.some((id) => standsInLandscape(diagram, id))
              ? undefined
              : t('menu.needLandscapeElements'),
            onSelect: () => groupCards(editor, ids, t),
          },
        ]
      : []),
    LINE,
    { label: t('menu.copy'), shortcut: keysOf('copy', menu), onSelect: () => void copyCards(editor, ids) },
    {
      label: t('menu.delete'),
      shortcut: keysOf('delete', menu),
      final: true,
      onSelect: () => deletes.requestDeleteSelection(state.selection),
    },
  ]
}

function lifecycleItem({ editor, t }: BoardMenu, ids: readonly string[]): Submenu {
  const { model, actions } = editor.state
  const hasOwn = model.elements.some((element) => ids.includes(element.id) && !isStandIn(element))
  return {
    label: t('menu.lifecycle'),
    refused: hasOwn ? undefined : t('menu.definedElsewhere'),
    items: LIFECYCLE_ORDER.map((lifecycle) => ({
      label: t(`lifecycle.${lifecycle}`),
      onSelect: () => actions.updateElements(ids, { lifecycle }),
    })),
  }
}
