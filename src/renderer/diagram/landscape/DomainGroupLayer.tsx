import './landscape.css'
import { ViewportPortal } from '@xyflow/react'
import { type CSSProperties, useState } from 'react'

import type { Rect } from '#renderer/geometry/rectangles.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { isHexColour } from '#renderer/model/elements/hexColour.ts'
import type { BoardGroup, PlacedBox } from '#renderer/model/kinds/diagram.ts'
import type { Placement } from '#renderer/model/kinds/placements.ts'

import { useLiveCards } from '../canvas/liveCardsContext.ts'
import { placed } from '../canvas/placed.ts'
import { useOpenForWriting } from '../canvas/useOpenForWriting.ts'
import { Zone } from '../cards/Zone.tsx'
import { GroupName } from './GroupName.tsx'
import { NameAboveLines } from './NameAboveLines.tsx'
import { useBoardDrag } from './useBoardDrag.ts'

const MIN_GROUP_SIZE = 80

interface DomainGroupLayerProps {
  readonly boxes: readonly PlacedBox[]
  readonly cards: readonly Placement[]
  readonly groups: readonly BoardGroup[]
  readonly selected: readonly string[]
  readonly readOnly: boolean
  readonly onSelect: (id: string) => void
  readonly onMove: (id: string, dx: number, dy: number) => void
  readonly onResize: (id: string, box: Rect) => void
  readonly onRename: (id: string, name: string) => void
  /** Starts renaming a group, once for each request. */
  readonly renameRequest?: { readonly groupId: string } | undefined
}

/** The domain groups of a landscape board. Presses inside them reach the board; they are held by their names. */
export function DomainGroupLayer({
  boxes,
  groups,
  selected,
  renameRequest,
  ...board
}: DomainGroupLayerProps) {
  const recordOf = (id: string) => groups.find((group) => group.id === id) ?? { id, name: id }
  return boxes.map((box) => (
    <DomainGroup
      key={box.id}
      {...board}
      box={box}
      group={recordOf(box.id)}
      selected={selected.includes(box.id)}
      renameRequest={renameRequest?.groupId === box.id ? renameRequest : undefined}
    />
  ))
}

interface DomainGroupProps extends Pick<
  DomainGroupLayerProps,
  'cards' | 'onMove' | 'onRename' | 'onResize' | 'onSelect' | 'readOnly' | 'renameRequest'
> {
  readonly box: PlacedBox
  readonly group: BoardGroup
  readonly selected: boolean
}

function DomainGroup({ box: stored, cards, group, selected, renameRequest, ...board }: DomainGroupProps) {
  const { t } = useStrings()
  const { id, name, color } = group
  const [preview, setPreview] = useState<Rect>()
  const renaming = useOpenForWriting(renameRequest, board.readOnly)
  const live = useLiveCards()
  const showMoved = (box?: Rect) => {
    setPreview(box)
    if (!box) return live.backToStored()
    const held = cards.filter((card) => card.group === id)
    return live.place(
      held.map((card) => ({ ...card, x: card.x + box.x - stored.x, y: card.y + box.y - stored.y })),
    )
  }
  const onCornerDown = useBoardDrag({
    valueAt: (_, { x, y }) => ({
      ...stored,
      width: Math.max(stored.width + x, MIN_GROUP_SIZE),
      height: Math.max(stored.height + y, MIN_GROUP_SIZE),
    }),
    show: setPreview,
    store: ({ x, y, width, height }) => board.onResize(id, { x, y, width, height }),
  })
  const look = {
    className: 'bk-group',
    'data-selected': selected || undefined,
    'data-railed': isHexColour(color) || undefined,
    style: {
      ...placed(preview ?? stored),
      ...(isHexColour(color) && { '--rail': color }),
    } as CSSProperties,
  }
  return (
    <>
      <ViewportPortal>
        <Zone
          {...look}
          name={name}
          nameAs={
            <GroupName
              {...board}
              group={group}
              box={stored}
              selected={selected}
              renaming={renaming}
              show={showMoved}
            />
          }
          data-testid="bk-domain-group"
          data-group={id}
        >
          {!board.readOnly && (
            <span
              className="bk-group__corner nodrag nopan"
              role="separator"
              aria-label={t('canvas.resizeGroup', { name })}
              onPointerDown={(event) => {
                board.onSelect(id)
                onCornerDown(event)
              }}
            />
          )}
        </Zone>
      </ViewportPortal>
      {!renaming.isOpen && <NameAboveLines {...look} className="bk-group" name={name} />}
    </>
  )
}
