import { useEffect, useState } from 'react'

import { HindranceContext } from '#renderer/kit/dialogs/Hindrance.tsx'
import { draftHeld, watchDrafts } from '#renderer/kit/drafts/heldDrafts.ts'
import { modalUp, onModals } from '#renderer/kit/keys/modalUp.ts'
import { takesText } from '#renderer/kit/keys/takesText.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { warmLazyParts } from '#renderer/kit/lazy/lazyPart.tsx'
import { YourWorkPanel } from '#renderer/lazyParts.ts'
import type { WriteRefusalStore } from '#renderer/model/refusedWrites/refusedWrites.ts'
import { useDrawnOn } from '#renderer/shell/parts/useDrawnOn.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'
import type { SourceScreenProps } from '#renderer/shell/sources/sourceScreens.ts'

import { conflictWatcher } from '../conflicts/conflictWatcher.ts'
import { ConnectDialog } from '../connect/ConnectDialog.tsx'
import { NotAnswered } from '../copy/ask.ts'
import { FeedbackDialog } from '../feedback/FeedbackDialog.tsx'
import { LazyLearningGuide, LazyProgressToast } from '../learning/lazyLearning.ts'
import type { HostedInside } from '../source/hostedInside.ts'
import type { HostedPage } from '../source/hostedPage.ts'
import { WordsLeft } from './WordsLeft.tsx'

/** What shared work has to say on every screen, and what its source is told of the screen. */
export function HostedChrome({ page, ...drawn }: SourceScreenProps & { page: HostedPage }) {
  const { asking, current, report } = page
  const { t } = useStrings()
  useDrawnOn(page.moved.add)
  useDrawnOn(asking.onChange)
  useEffect(() => page.speaks(t), [page, t])
  const { refusals } = useParts()
  useEffect(() => page.drawnAs({ ...drawn, refusals }))

  const inside = current.connected()
  useLeavingAsked(page.holdsOnly)
  const isUp = inside?.connected?.() === true
  // Whoever goes on without a connection can fetch no script that they have not seen yet.
  useEffect(() => {
    if (!isUp) return undefined
    // This one says what becomes of their work.
    YourWorkPanel.preload().catch(() => {})
    return warmLazyParts({ all: true })
  }, [isUp])
  const question = asking.asked()
  const standing = inside?.signedIn?.standing()
  const isSignedIn = standing?.asked === true && standing.who !== undefined
  useSentOnceSignedIn(isSignedIn, refusals)
  return (
    <>
      {inside && <ConflictsShown key={inside.environment} inside={inside} {...drawn} />}
      {drawn.session && <WordsLeft session={drawn.session} />}
      {inside?.progress?.now() && (
        <>
          <LazyProgressToast progress={inside.progress} />
          <LazyLearningGuide
            progress={inside.progress}
            screen={drawn.screen ?? {}}
            movedBy={drawn.movedBy ?? 'person'}
            open={drawn.open}
            offerWaits={inside.sharingNote?.asking() === true}
          />
        </>
      )}
      <FeedbackDialog page={page} />
      {question && (
        // It signs in by itself, maybe to another server.
        <HindranceContext value={undefined}>
          <ConnectDialog
            question={question}
            report={report}
            reload={page.reload}
            openNow={inside?.signedIn && inside.environment}
            onReport={page.reporting()}
            signedInNow={isSignedIn}
          />
        </HindranceContext>
      )}
    </>
  )
}

/** What was refused only because the sign-in had run out goes out with the next one. */
function useSentOnceSignedIn(isSignedIn: boolean, refusals: WriteRefusalStore) {
  useEffect(() => {
    if (!isSignedIn) return
    for (const { id, cause } of refusals.list()) {
      if (cause instanceof NotAnswered && cause.status === 401) void refusals.retry(id)
    }
  }, [isSignedIn, refusals])
}

/** The browser asks before a page goes that holds the only copy of something. */
function useLeavingAsked(holdsOnly: () => boolean) {
  const latest = useLatest(holdsOnly)
  useEffect(() => {
    const ask = (leaving: BeforeUnloadEvent) => {
      if (latest.current()) leaving.preventDefault()
    }
    window.addEventListener('beforeunload', ask)
    return () => window.removeEventListener('beforeunload', ask)
  }, [latest])
}

const MOVES = ['focusin', 'focusout']

/**
 * Somebody who writes holds a question back as a dialog does: it would take away the field, and what they went on
 * typing would be heard as shortcuts.
 */
const DIALOGS = {
  up: () => modalUp() || draftHeld() || takesText(document.activeElement),
  onChange(told: () => void) {
    let leaving: ReturnType<typeof setTimeout> | undefined
    const left = () => {
      clearTimeout(leaving)
      // The next field may have the focus by then.
      leaving = setTimeout(told)
    }
    // Where a field is taken away, not every browser tells more than who has the focus next.
    for (const moves of MOVES) document.addEventListener(moves, left)
    const stops = [onModals(told), watchDrafts(told)]
    return () => {
      clearTimeout(leaving)
      for (const moves of MOVES) document.removeEventListener(moves, left)
      stops.forEach((stop) => stop())
    }
  },
}

function ConflictsShown({
  inside: { work },
  session,
  open,
}: Pick<SourceScreenProps, 'open' | 'session'> & { inside: HostedInside }) {
  const latest = useLatest(open)
  const [watcher] = useState(() => conflictWatcher(work, (...to) => latest.current(...to), DIALOGS))
  useEffect(() => session && watcher.watch(session), [watcher, session])
  return null
}
