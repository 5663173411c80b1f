/*
 * Reads how the earlier work stands, announces once what was left behind or refused, and draws the
 * questions that are still open. A click goes through `answer`, which carries out the choice,
 * tells the outcome and has the standing read again, so that settled questions disappear.
 * `working` is shared by all buttons, so they all show as busy during one answer.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { SourceScreenProps } from '#renderer/shell/sources/sourceScreens.ts'
import type { EarlierStanding, EarlierWork } from '#renderer/storage/browser/earlierWork.ts'
import { reasonIn } from '#shared/words/reasonOf.ts'

import { Strip } from './Strip.tsx'

interface EarlierWorkProps extends Pick<SourceScreenProps, 'flush' | 'notify' | 'reread'> {
  earlier: EarlierWork
}

/** Asks what is to become of the work that an earlier version kept here, and tells what could not be brought. */
export function EarlierWorkStrip(props: EarlierWorkProps) {
  const { t } = useStrings()
  const { standing, working, answer } = useEarlierWork(props)
  if (!standing) return null

  // Without addresses the answer is for all of the earlier work; with them, for those scopes
  // alone.
  const choiceFor = (addresses?: readonly string[]) => ({
    working,
    onBring: () => answer('bringOver', addresses),
    onLeave: () => answer('leave', addresses),
  })
  // The general question takes precedence: diverged scopes are not asked about one by one until it
  // has been answered.
  if (standing.asking) return <Choice text={t('browser.earlierAsking')} {...choiceFor()} />
  return standing.diverged.map((address) => (
    <Choice
      key={address}
      text={t('browser.earlierDiverged', { path: pathShown(address) })}
      path={pathShown(address)}
      {...choiceFor([address])}
    />
  ))
}

function useEarlierWork({ earlier, notify, reread, flush }: EarlierWorkProps) {
  const { t } = useStrings()
  const [standing, setStanding] = useState<EarlierStanding>()
  const [answers, countAnswers] = useState(0)
  const [working, setWorking] = useState(false)
  const isAnnounced = useRef(false)

  // An effect event sees the current `notify` and `t` without being a dependency, so a change of
  // language does not read the standing again.
  const announce = useEffectEvent(({ left, refused }: EarlierStanding) => {
    // The effect runs again after each answer, and the same paths would be announced each time
    // without this guard.
    if (isAnnounced.current) return
    isAnnounced.current = true
    const unread = left.map(({ path }) => path)
    if (unread.length > 0) notify(t('browser.earlierLeftBehind', { paths: pathsShown(unread) }), 'info')
    if (refused.length > 0) notify(t('browser.earlierRefused', { paths: pathsShown(refused) }), 'warning')
  })
  useEffect(() => {
    // Each run of the effect has its own flag, so a standing that arrives after unmounting or
    // after a newer run is dropped.
    let isCurrent = true
    earlier.standing().then(
      (now) => {
        if (!isCurrent) return
        setStanding(now)
        announce(now)
      },
      () => isCurrent && setStanding(undefined),
    )
    return () => void (isCurrent = false)
  }, [earlier, answers])

  const answer = async (how: 'bringOver' | 'leave', addresses?: readonly string[]) => {
    setWorking(true)
    try {
      // What is open has to be written before earlier work is brought over. If that fails, the
      // catch below tells why and `bringOver` is never called.
      if (how === 'bringOver') await flush()
      const { refused } = await earlier[how](addresses)
      if (refused.length > 0) notify(t('browser.earlierRefused', { paths: pathsShown(refused) }), 'warning')
      else notify(how === 'bringOver' ? t('browser.earlierBrought') : t('browser.earlierLeft'), 'info')
      // This also happens when some addresses were refused, since others in the same answer may
      // have been brought over.
      if (how === 'bringOver') reread()
      // Changes a dependency of the effect, which reads the standing again. A failed answer does
      // not get here, so its question stays.
      countAnswers((count) => count + 1)
    } catch (cause) {
      notify(reasonIn(cause, t), 'error')
    }
    // Reached after a failure too, because the catch does not throw again; the buttons are free
    // for another try.
    setWorking(false)
  }
  return { standing, working, answer }
}

interface ChoiceProps {
  text: string
  /** The one scope that it is about. */
  path?: string
  working: boolean
  onBring(): void
  onLeave(): void
}

function Choice({ text, path, working, onBring, onLeave }: ChoiceProps) {
  const { t } = useStrings()
  // Several strips can show the same button text, so a strip about one scope names its path in the
  // label. The general question keeps the visible text as its name.
  const named = (label: string) => (path === undefined ? {} : { 'aria-label': label })
  return (
    <Strip
      tone="warning"
      text={text}
      action={
        <>
          <Button
            size="small"
            working={working}
            onClick={onBring}
            {...named(t('browser.earlierBringAt', { path: path ?? '' }))}
          >
            {t('browser.earlierBring')}
          </Button>
          <Button
            size="small"
            working={working}
            onClick={onLeave}
            {...named(t('browser.earlierLeaveAt', { path: path ?? '' }))}
          >
            {t('browser.earlierLeave')}
          </Button>
        </>
      }
    />
  )
}

/**
 * An empty address would leave a gap in the sentence, so it is shown as '/'.
 */
const pathShown = (address: string) => address || '/'
const pathsShown = (addresses: readonly string[]) => addresses.map(pathShown).join(', ')
