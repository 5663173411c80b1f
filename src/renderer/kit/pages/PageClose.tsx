import './pageClose.css'
import type { ReactNode } from 'react'

import { IconButton } from '../buttons/IconButton.tsx'
import { useLeaveSurface } from '../drafts/leaveWithDrafts.ts'
import { CloseIcon } from '../icons/ActIcons.tsx'
import { useStrings } from '../language/useStrings.ts'
import { usePlaceHost } from './placeHostContext.ts'

export interface PageCloseProps {
  onClose: () => void
  label?: string | undefined
}

export function PageClose({ onClose, label }: PageCloseProps) {
  const { t } = useStrings()
  const said = label ?? t('common.close')
  const leave = useLeaveSurface()
  if (useFrameLeaves(said)) return null
  return (
    <span className="kit-page-close">
      <IconButton size="small" label={said} onClick={() => leave(onClose)}>
        <CloseIcon />
      </IconButton>
    </span>
  )
}

export interface PageBackProps {
  onBack: () => void
  label: string
  children?: ReactNode
}

export function PageBack({ onBack, label, children = '‹' }: PageBackProps) {
  const leave = useLeaveSurface()
  if (useFrameLeaves(label)) return null
  return (
    <IconButton size="small" label={label} onClick={() => leave(onBack)}>
      {children}
    </IconButton>
  )
}

/** The frame draws its own ways out of the pages in it, but knows nothing of writing and reading. */
function useFrameLeaves(label: string): boolean {
  const { t } = useStrings()
  return usePlaceHost()?.page !== undefined && label !== t('common.backToReading')
}

interface WayBack {
  leave: () => void
  /** What the button says that goes back. */
  said: string
  closeSaid?: string | undefined
}

/** While a page is written in, its ways out lead back to reading it. */
export function useBackToReading(
  writing: boolean,
  toReading: () => void,
  close: () => void,
  closeSaid: string,
): WayBack {
  const { t } = useStrings()
  if (!writing) return { leave: close, said: closeSaid }
  const said = t('common.backToReading')
  return { leave: toReading, said, closeSaid: said }
}
