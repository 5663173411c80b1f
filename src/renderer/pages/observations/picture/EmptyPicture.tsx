import './picture.css'
import type { ReactNode } from 'react'

import { PageState } from '#renderer/kit/pages/PageState.tsx'

interface EmptyPictureProps {
  readonly title: string
  readonly foot?: ReactNode
}

/** Says why nothing is drawn. What leads to all that is hidden stays under it. */
export function EmptyPicture({ title, foot }: EmptyPictureProps) {
  return (
    <div className="obs-picture">
      <div className="obs-picture__room">
        <PageState state="empty" title={title} />
      </div>
      {foot && <footer className="obs-picture__foot">{foot}</footer>}
    </div>
  )
}
