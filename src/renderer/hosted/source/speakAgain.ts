import type { WelcomeFrame } from '#shared/protocol/frames.ts'

import type { Report } from '../connect/connectAsking.ts'
import { shakeHands } from '../connect/shakeHands.ts'
import { AS_OURSELVES, speakingTo, type SpokenLanguage } from '../olderServer/speakingTo.ts'

export interface Speaking {
  now(): SpokenLanguage
  /** Asks the server which generation it is now; answers whether it is spoken to differently. */
  again(): Promise<boolean>
}

export interface SpeakingSettings {
  readonly origin: string
  readonly fetch: typeof fetch
  readonly report: Report
  onMoved(): void
}

/** How a server is spoken to, which may be updated while the page stands. */
export function speakAgain(
  welcome: WelcomeFrame,
  { origin, fetch, report, onMoved }: SpeakingSettings,
): Speaking {
  let language = speakingTo(welcome) ?? AS_OURSELVES
  let asking: Promise<boolean> | undefined
  if (language.lacks.length > 0) {
    const { generation, folderFormat } = language
    const message = `this server is generation ${generation} (format ${folderFormat}), older than this app: speaking it, and holding back what it lacks`
    report({ level: 'info', message })
  }

  async function learn(): Promise<boolean> {
    const greeted = await shakeHands(origin, fetch)
    if (!('welcome' in greeted)) return false
    const { generation = 'none', folderFormat = 'none' } = greeted.welcome
    const next = speakingTo(greeted.welcome) ?? AS_OURSELVES
    if (next.generation === language.generation && next.folderFormat === language.folderFormat) return false
    const message = `this server is generation ${generation} now (format ${folderFormat}): speaking generation ${next.generation}`
    report({ level: 'info', message })
    language = next
    onMoved()
    return true
  }

  return {
    now: () => language,
    again: () =>
      (asking ??= learn().finally(() => {
        asking = undefined
      })),
  }
}
