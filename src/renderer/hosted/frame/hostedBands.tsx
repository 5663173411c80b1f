import { Button } from '#renderer/kit/buttons/Button.tsx'
import { IconButton } from '#renderer/kit/buttons/IconButton.tsx'
import { draftHeld } from '#renderer/kit/drafts/heldDrafts.ts'
import { CloseIcon } from '#renderer/kit/icons/ActIcons.tsx'
import type { SourceFrame } from '#renderer/shell/sources/sourceScreens.ts'

import { ReportButton } from '../feedback/ReportButton.tsx'
import type { HostedPage } from '../source/hostedPage.ts'
import type { WorkWord } from '../status/wordFor.ts'

type Bands = NonNullable<SourceFrame['bands']>

const TOLD: readonly WorkWord['name'][] = ['refused', 'signedOut', 'unsettleable']

/** What shared work has to tell over the page. */
export function hostedBands(page: HostedPage, wordNow: () => WorkWord | undefined): Bands {
  const notTaken = notTakenBands(page, wordNow)
  return () => [...notTaken(), ...sharingBand(page)]
}

/** Tells that the server does not take the work. Closed once, a band stays away until that has passed. */
function notTakenBands(page: HostedPage, wordNow: () => WorkWord | undefined): Bands {
  let closed: WorkWord['name'] | undefined
  const close = (name: WorkWord['name']) => {
    closed = name
    page.moved.tell()
  }
  return () => {
    const word = wordNow()
    if (word?.name !== closed) closed = undefined
    if (!word || word.name === closed || !TOLD.includes(word.name)) return []
    const { name, sentence, count, detail } = word
    const isSignedOut = name === 'signedOut'
    // Without an open scope the whole page says it, unless somebody writes there.
    if (isSignedOut && !page.openScope && !draftHeld()) return []

    const s = page.words()
    const title = s(sentence, { count })
    const action = (
      <>
        {!isSignedOut && (
          <ReportButton
            small
            onReport={page.reporting()}
            problem={{ where: 'hosted.work', key: sentence, message: title }}
          />
        )}
        {isSignedOut && (
          <Button size="small" variant="primary" onClick={page.signIn}>
            {s('hosted.signIn')}
          </Button>
        )}
        <IconButton size="small" label={s('common.close')} onClick={() => close(name)}>
          <CloseIcon />
        </IconButton>
      </>
    )
    return [{ id: name, tone: 'problem', title, detail, action }]
  }
}

/** Tells an administrator once that feedback goes on to the makers of the app. */
function sharingBand({ current, showServerPage, words }: HostedPage): ReturnType<Bands> {
  const note = current.connected()?.sharingNote
  if (!note?.due()) return []
  const s = words()
  const action = (
    <>
      <Button size="small" onClick={() => showServerPage('/admin/feedback')}>
        {s('hosted.note.sharingOpen')}
      </Button>
      <Button size="small" variant="quiet" onClick={note.seen}>
        {s('hosted.note.dismiss')}
      </Button>
    </>
  )
  const [title, detail] = [s('hosted.note.sharing'), s('hosted.note.sharingDetail')]
  return [{ id: 'sharingNote', tone: 'info', title, detail, action }]
}
