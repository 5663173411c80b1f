import type { CSSProperties, ReactNode } from 'react'

import type { DraftSurface } from '../drafts/heldDrafts.ts'
import { usePlaceHost } from './placeHostContext.ts'
import { PlacePage } from './PlacePage.tsx'
import { WindowPage } from './WindowPage.tsx'

export interface PageProps {
  open: boolean
  /** The person closes the page, and drafts in it have been asked about. */
  onClose?: ((event: object, reason: 'escapeKeyDown' | 'backdropClick') => void) | undefined
  /** The page's own unless its owner leaves the page by other ways too. */
  surface?: DraftSurface | undefined
  'aria-label'?: string | undefined
  'aria-labelledby'?: string | undefined
  className?: string | undefined
  style?: CSSProperties | undefined
  children?: ReactNode
}

export interface PageDialogProps extends PageProps {
  /** Pixels at the top that the window keeps for its own controls. */
  topInset?: number | undefined
}

/** A whole screen over the work: inside the frame where there is one, otherwise over the window. */
export function PageDialog({ topInset, ...page }: PageDialogProps) {
  const host = usePlaceHost()?.page
  return host ? <PlacePage {...page} host={host} /> : <WindowPage {...page} topInset={topInset} />
}
