import { type Point, type Rect, rectCenter, unionRects } from './rectangles.ts'

interface Box extends Rect {
  readonly id: string
}

interface PositionUpdate extends Point {
  readonly id: string
}

export type AlignAxis = 'left' | 'right' | 'centerX' | 'top' | 'bottom' | 'centerY'
export type DistributeAxis = 'horizontal' | 'vertical'

/** The boxes that move when all line up on one edge or middle of what they cover together. */
export function alignNodes(boxes: readonly Box[], axis: AlignAxis): PositionUpdate[] {
  const bounds = unionRects(boxes)
  if (!bounds || boxes.length < 2) return []

  const center = rectCenter(bounds)
  const aligned: Record<AlignAxis, (box: Box) => Partial<Point>> = {
    left: () => ({ x: bounds.x }),
    right: ({ width }) => ({ x: bounds.x + bounds.width - width }),
    centerX: ({ width }) => ({ x: center.x - width / 2 }),
    top: () => ({ y: bounds.y }),
    bottom: ({ height }) => ({ y: bounds.y + bounds.height - height }),
    centerY: ({ height }) => ({ y: center.y - height / 2 }),
  }
  return boxes.flatMap((box) => updateOf(box, aligned[axis](box)))
}

/** The boxes that move when the gaps between all become equal; the first and the last stay. */
export function distributeNodes(boxes: readonly Box[], axis: DistributeAxis): PositionUpdate[] {
  const [at, length] = axis === 'horizontal' ? (['x', 'width'] as const) : (['y', 'height'] as const)
  const inOrder = boxes.toSorted((one, other) => one[at] - other[at])
  const [first, last] = [inOrder[0], inOrder.at(-1)]
  if (!first || !last || boxes.length < 3) return []

  const taken = boxes.reduce((sum, box) => sum + box[length], 0)
  const gap = (last[at] + last[length] - first[at] - taken) / (boxes.length - 1)
  let next = first[at] + first[length] + gap
  return inOrder.slice(1, -1).flatMap((box) => {
    const place = next
    next += box[length] + gap
    return updateOf(box, { [at]: place })
  })
}

function updateOf({ id, x, y }: Box, place: Partial<Point>): PositionUpdate[] {
  const update = { id, x, y, ...place }
  return update.x === x && update.y === y ? [] : [update]
}
