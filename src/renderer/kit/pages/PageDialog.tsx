import type { ReactNode } from 'react'

import { usePlaceHost } from './placeHostContext.ts'
import { PlacePage } from './PlacePage.tsx'
import { WindowPage } from './WindowPage.tsx'

export interface PageDialogProps {
  /** The person closes the page, and drafts in it have been asked about. */
  onClose?: (() => void) | undefined
  'aria-label'?: string | undefined
  className?: string | undefined
  children?: ReactNode
}

/** A whole screen over the work: inside the frame where there is one, otherwise over the window. */
export function PageDialog(page: PageDialogProps) {
  const host = usePlaceHost()?.page
  return host ? <PlacePage {...page} host={host} /> : <WindowPage {...page} />
}
