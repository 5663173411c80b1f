import { useState } from 'react'

import type { Point } from '#renderer/geometry/rectangles.ts'
import { ColorField } from '#renderer/kit/fields/ColorField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { SurfacePopover } from '#renderer/kit/surfaces/SurfacePopover.tsx'
import type { BoardGroup } from '#renderer/model/kinds/diagram.ts'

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
  const label = t('canvas.groupColour')
  return (
    <SurfacePopover
      open
      onClose={onClose}
      anchorReference="anchorPosition"
      anchorPosition={{ left: at.x, top: at.y }}
    >
      <div className="bk-group-colour">
        {label}
        <ColorField
          label={label}
          ariaLabel={t('palette.groupColour')}
          value={color}
          onChange={(colour) => onColour(id, colour, token)}
        />
      </div>
    </SurfacePopover>
  )
}
