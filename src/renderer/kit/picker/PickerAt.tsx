import type { Point } from '#renderer/geometry/rectangles.ts'

import { SurfacePopover } from '../surfaces/SurfacePopover.tsx'
import { Picker, type PickerProps } from './Picker.tsx'

interface PickerAtProps extends PickerProps {
  open: boolean
  /** On the screen. */
  at: Point
  onClose: () => void
}

/** A picker at a place that was pressed. */
export function PickerAt({ open, at, onClose, onPick, onCreate, ...picker }: PickerAtProps) {
  const closing =
    <Given,>(act: (given: Given) => void) =>
    (given: Given) => {
      onClose()
      act(given)
    }
  return (
    <SurfacePopover
      open={open}
      onClose={onClose}
      anchorReference="anchorPosition"
      anchorPosition={{ left: at.x, top: at.y }}
      slotProps={{ paper: { role: 'dialog', 'aria-label': picker.label, className: 'kit-picker-at' } }}
    >
      <Picker {...picker} autoFocus onPick={closing(onPick)} onCreate={onCreate && closing(onCreate)} />
    </SurfacePopover>
  )
}
