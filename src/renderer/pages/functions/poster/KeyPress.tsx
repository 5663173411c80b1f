import type { ReactNode } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { CaretIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { SurfacePopover } from '#renderer/kit/surfaces/SurfacePopover.tsx'
import { useAnchored } from '#renderer/kit/surfaces/useAnchored.ts'

/** The key behind a press, where the strip has no room for it. */
export function KeyPress({ children }: { readonly children: ReactNode }) {
  const { t } = useStrings()
  const { anchor, setAnchor, open, toggle, close } = useAnchored()
  const label = t('kit.key.label')
  return (
    <span className="poster-key">
      <Button
        ref={setAnchor}
        variant="quiet"
        size="small"
        aria-haspopup="dialog"
        aria-expanded={open}
        onClick={toggle}
      >
        {label}
        <CaretIcon />
      </Button>
      <SurfacePopover
        open={open}
        anchorEl={anchor}
        anchorOrigin={{ vertical: 'top', horizontal: 'right' }}
        transformOrigin={{ vertical: 'bottom', horizontal: 'right' }}
        slotProps={{ paper: { role: 'dialog', 'aria-label': label } }}
        onClose={close}
      >
        <div className="poster-key__pop">{children}</div>
      </SurfacePopover>
    </span>
  )
}
