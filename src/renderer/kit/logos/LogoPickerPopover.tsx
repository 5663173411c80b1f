/*
 * Opens a dialog at a point on the screen with LogoGrid in it, the search ready for typing. It is
 * open for as long as it is rendered, so the caller must take it away when onClose is called.
 */
import './logoPicker.css'
import { useStrings } from '../language/useStrings.ts'
import { SurfacePopover } from '../surfaces/SurfacePopover.tsx'
import { LogoGrid } from './LogoGrid.tsx'

interface LogoPickerPopoverProps {
  /** On the screen. */
  readonly anchorPosition: { readonly x: number; readonly y: number }
  readonly value?: string | undefined
  readonly onChange: (key?: string) => void
  readonly onClose: () => void
}

/** Chooses a logo where the person points. */
export function LogoPickerPopover({ anchorPosition, value, onChange, onClose }: LogoPickerPopoverProps) {
  const { t } = useStrings()
  return (
    <SurfacePopover
      open
      anchorReference="anchorPosition"
      anchorPosition={{ top: anchorPosition.y, left: anchorPosition.x }}
      onClose={onClose}
      slotProps={{
        paper: {
          role: 'dialog',
          'aria-modal': true,
          'aria-label': t('logo.picker'),
          className: 'kit-logo-picker',
        },
      }}
    >
      <LogoGrid
        autoFocus
        label={t('field.icon')}
        value={value}
        maxHeight={260}
        onChange={(key) => {
          // The choice goes out before the close, so the caller has it before taking the dialog
          // away. No logo arrives as undefined and closes the dialog as well.
          onChange(key)
          onClose()
        }}
      />
    </SurfacePopover>
  )
}
