import { useState } from 'react'

import type { Point } from '#renderer/geometry/rectangles.ts'
import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { SurfacePopover } from '#renderer/kit/surfaces/SurfacePopover.tsx'
import type { BoardGroup } from '#renderer/model/boards/diagram.ts'
import { isHexColour } from '#renderer/model/elements/hexColour.ts'

const NO_COLOUR = '#888888'

interface GroupColourPopoverProps {
  readonly group: BoardGroup | undefined
  readonly at: Point
  /** Changes with one token are one undo step. */
  readonly onColour: (groupId: string, color: string | undefined, token: string) => void
  readonly onClose: () => void
}

/** The colour of a domain group. What is tried while it is open is one step. */
export function GroupColourPopover({ group, at, onColour, onClose }: GroupColourPopoverProps) {
  const { t } = useStrings()
  const [token] = useState(() => `groupColour:${group?.id}:${Date.now()}`)
  if (!group) return null
  const { id, color } = group
  return (
    <SurfacePopover
      open
      onClose={onClose}
      anchorReference="anchorPosition"
      anchorPosition={{ left: at.x, top: at.y }}
    >
      <div className="bk-group-colour">
        <label>
          {t('canvas.groupColour')}
          <input
            type="color"
            aria-label={t('canvas.groupColour')}
            value={isHexColour(color) ? color : NO_COLOUR}
            onChange={({ currentTarget }) => onColour(id, currentTarget.value, token)}
          />
        </label>
        <Button variant="quiet" size="small" onClick={() => onColour(id, undefined, token)}>
          {t('canvas.noColour')}
        </Button>
      </div>
    </SurfacePopover>
  )
}
