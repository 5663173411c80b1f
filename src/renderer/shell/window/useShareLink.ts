import { useCallback, useMemo, useState } from 'react'

import type { HostControls } from '#renderer/host/hostControls.ts'
import type { ShareAnswer } from '#renderer/kit/prompts/ShareLinkDialog.tsx'
import type { Translate } from '#shared/words/interpolate.ts'

import type { FrameStore } from '../frame/frameStore.ts'
import type { Notify } from '../notices/useToasts.ts'
import type { ShareLink } from '../parts/commands.ts'
import { useLatest } from '../places/useLatest.ts'
import type { Diagnostics } from '../sources/shell.ts'
import { linkTo, shareLinkOf } from './shareLink.ts'

interface ShareGiven {
  /** Where a link to a place of the source starts. */
  readonly address: (() => string | undefined) | undefined
  readonly frame: FrameStore
  readonly copyText: HostControls['copyText']
  readonly diagnostics: Pick<Diagnostics, 'report'>
  readonly notify: Notify
  readonly s: Translate
}

export function useShareLink(given: ShareGiven): ShareLink {
  const latest = useLatest(given)
  const [answer, setAnswer] = useState<ShareAnswer>()

  const address = useCallback(() => {
    const { address: ask, diagnostics } = latest.current
    try {
      return ask?.()
    } catch (cause) {
      const message = 'the source could not say its address'
      diagnostics.report({ level: 'warn', where: 'share', message, cause })
      return undefined
    }
  }, [latest])

  const copyLink = useCallback(
    async (next: ShareAnswer | undefined) => {
      if (!next || !('link' in next)) return
      const { copyText, diagnostics, notify, s } = latest.current
      try {
        await copyText(next.link)
        notify(s('share.copied'), 'success')
      } catch (cause) {
        diagnostics.report({
          level: 'warn',
          where: 'share',
          message: 'the link could not be copied',
          cause,
        })
        notify(s('share.copyFailed'), 'warning')
      }
    },
    [latest],
  )

  const acts = useMemo(() => {
    const give = (next: ShareAnswer) => {
      setAnswer(next)
      void copyLink(next)
    }
    return {
      share() {
        const { place, session } = latest.current.frame.get()
        give(shareLinkOf(address(), place, session?.renderer.selected()))
      },
      shareTo: (place: Parameters<ShareLink['shareTo']>[0]) => give(linkTo(address(), place)),
      close: () => setAnswer(undefined),
    }
  }, [address, copyLink, latest])

  return { ...acts, ...(answer && { answer }), copy: () => void copyLink(answer) }
}
