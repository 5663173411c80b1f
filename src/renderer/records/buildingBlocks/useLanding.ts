import { useState } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'

/** What a dialog shows of its write. Until that has landed the dialog stays, and so do the words typed in it. */
export function useLanding() {
  const { t } = useStrings()
  const [state, set] = useState<'failed' | 'working'>()
  return {
    working: state === 'working',
    error: state === 'failed' ? t('common.pick.notWritten') : undefined,
    /** Answers whether it landed. */
    async land(write: Promise<boolean>): Promise<boolean> {
      set('working')
      const landed = await write
      set(landed ? undefined : 'failed')
      return landed
    },
  }
}
