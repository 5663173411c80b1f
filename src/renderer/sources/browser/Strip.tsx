import type { ReactNode } from 'react'

import { Band } from '#renderer/kit/pages/Band.tsx'

const BAND_TONE = { info: 'info', warning: 'finding', error: 'problem' } as const

/** One sentence about the storage, for as long as it holds. */
export function Strip({
  tone,
  text,
  action,
}: {
  tone: keyof typeof BAND_TONE
  text: string
  action?: ReactNode
}) {
  return <Band tone={BAND_TONE[tone]} title={null} detail={text} action={action} />
}
