import './flow.css'
import { type ReactNode, type RefObject, useRef } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'

import { refusesPresses, useReadOnlyPreview } from './readOnlyPreview.ts'

interface PreviewColumnProps {
  ref?: RefObject<HTMLDivElement | null>
  /** It stands beside the text, and says what it is. */
  beside: boolean
  'data-testid'?: string | undefined
  children: ReactNode
}

/** A text as it will read, while it is written. */
export function PreviewColumn({ ref, beside, 'data-testid': testId, children }: PreviewColumnProps) {
  const { t } = useStrings()
  const own = useRef<HTMLDivElement>(null)
  const box = ref ?? own
  useReadOnlyPreview(box)
  return (
    <div ref={box} className="md-preview" tabIndex={-1} data-testid={testId} {...refusesPresses}>
      {beside && <small>{t('md.preview')}</small>}
      {children}
    </div>
  )
}
