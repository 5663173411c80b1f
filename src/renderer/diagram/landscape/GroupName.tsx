import { type MouseEvent, type RefObject, useRef } from 'react'

import type { Rect } from '#renderer/geometry/rectangles.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { BoardGroup } from '#renderer/model/kinds/diagram.ts'

import type { OpenForWriting } from '../canvas/useOpenForWriting.ts'
import { useWritingInPlace } from '../canvas/useWritingInPlace.ts'
import { useCanvasMenu } from '../menu/canvasMenuContext.ts'
import { useBoardDrag } from './useBoardDrag.ts'

interface GroupNameProps {
  readonly group: BoardGroup
  readonly box: Rect
  readonly selected: boolean
  readonly readOnly: boolean
  readonly renaming: OpenForWriting
  readonly show: (box: Rect | undefined) => void
  readonly onSelect: (id: string) => void
  readonly onMove: (id: string, dx: number, dy: number) => void
  readonly onRename: (id: string, name: string) => void
}

/** The name of a domain group, by which it is selected, moved, renamed and asked for its menu. */
export function GroupName({ group, box, selected, readOnly, renaming, show, ...board }: GroupNameProps) {
  const { t } = useStrings()
  const menu = useCanvasMenu()
  const { id, name } = group
  const press = useRef<HTMLSpanElement>(null)
  const onPointerDown = useBoardDrag({
    valueAt: (_, { x, y }) => ({ ...box, x: box.x + x, y: box.y + y }),
    show,
    store: (moved) => board.onMove(id, moved.x - box.x, moved.y - box.y),
  })
  if (renaming.isOpen) {
    const close = (typed?: string) => {
      if (typed !== undefined) board.onRename(id, typed)
      renaming.close()
    }
    return <NameField name={name} opener={press} onClose={close} />
  }

  const onContextMenu = (event: MouseEvent) => {
    event.preventDefault()
    event.stopPropagation()
    if (!selected) board.onSelect(id)
    menu.open({ kind: 'group', groupId: id }, event)
  }
  return (
    <span
      ref={press}
      className="bk-group__name nodrag nopan"
      role="button"
      tabIndex={0}
      aria-label={t('canvas.groupNamed', { name })}
      aria-pressed={selected}
      data-readonly={readOnly || undefined}
      onPointerDown={(event) => {
        if (event.button === 0) {
          // The press begins a drag, which keeps the browser from moving the focus here.
          event.currentTarget.focus({ preventScroll: true })
          board.onSelect(id)
        }
        if (!readOnly) onPointerDown(event)
      }}
      {...(!readOnly && { onContextMenu, onDoubleClick: renaming.open })}
    >
      {name}
    </span>
  )
}

interface NameFieldProps {
  readonly name: string
  readonly opener: RefObject<HTMLElement | null>
  /** Without a name nothing was written. */
  readonly onClose: (typed?: string) => void
}

function NameField({ name, opener, onClose }: NameFieldProps) {
  const { t } = useStrings()
  return (
    <input
      className="bk-group__field nodrag nopan"
      aria-label={t('canvas.groupName')}
      {...useWritingInPlace(name, opener, onClose)}
    />
  )
}
