import { useEffect, useState } from 'react'

import { desktopHosted } from '#renderer/host/desktopHosted.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

import { desktopQueue } from '../pending/desktopQueue.ts'
import { queueKey } from '../pending/queueRecord.ts'
import type { ConnectQuestion } from './connectAsking.ts'
import { type ConnectSettings, connectTo, type TurnedDown } from './connectTo.ts'
import { dropServer, forgetServer, recentServers, rememberedServer } from './knownServers.ts'

interface Known {
  /** The one that the next start would open. */
  readonly remembered?: string | undefined
  readonly recent: readonly string[]
}

/** One question for a server, from the first address that is tried to the answer. */
export function useConnecting(question: ConnectQuestion, settings: Omit<ConnectSettings, 'host' | 's'>) {
  const { t } = useStrings()
  const host = desktopHosted()
  const [known, setKnown] = useState<Known>(() => ({
    remembered: host ? undefined : rememberedServer(),
    recent: [],
  }))
  const [waiting, setWaiting] = useState<ReadonlyMap<string, number>>(new Map())
  const [busy, setBusy] = useState(false)
  const [turnedDown, turnDown] = useState<TurnedDown>()

  useEffect(() => {
    const onDesktop = desktopHosted()
    if (!onDesktop) return undefined
    let isHere = true
    void (async () => {
      const { remembered = rememberedServer(), recent } = await recentServers(onDesktop)
      if (!isHere) return
      setKnown({ remembered, recent })
      const queue = desktopQueue(onDesktop)
      const counts = await Promise.all(
        recent.map(async (origin) => {
          const { pending, resolutions } = await queue.read(queueKey(origin))
          return [origin, pending.length + resolutions.length] as const
        }),
      ).catch(() => [])
      if (isHere) setWaiting(new Map(counts))
    })()
    return () => {
      isHere = false
    }
  }, [])

  async function connect(address: string, afresh: boolean) {
    setBusy(true)
    turnDown(undefined)
    const connected = await connectTo(address, afresh, { ...settings, host, s: t })
    if ('opening' in connected) return question.answer(connected.opening)
    if ('isOpen' in connected) return question.answer()
    // The page may stay, for the sake of what is not saved yet.
    if ('isReloading' in connected && connected.isReloading) return undefined
    setBusy(false)
    return turnDown('sentence' in connected ? connected : undefined)
  }

  function forget() {
    forgetServer(host)
    settings.report({ level: 'info', message: 'the remembered server was forgotten' })
    turnDown(undefined)
    setKnown({ recent: known.recent })
  }

  async function drop(origin: string) {
    if (!host) return
    const recent = await dropServer(origin, host)
    if (!recent) {
      settings.report({ level: 'warn', message: 'a server could not be taken off this machine’s list' })
      return turnDown({ sentence: t('hosted.dialog.forgetFailed', { origin }) })
    }
    settings.report({ level: 'info', message: 'a server was taken off this machine’s list' })
    turnDown(undefined)
    setKnown({ remembered: known.remembered === origin ? undefined : known.remembered, recent })
  }

  return { isDesktop: host !== undefined, known, waiting, busy, turnedDown, connect, forget, drop }
}
