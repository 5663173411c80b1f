import { useId } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { plural } from '#shared/words/translate.ts'

const WAITING = { one: 'hosted.dialog.waiting.one', other: 'hosted.dialog.waiting.other' }

interface RecentServersProps {
  servers: readonly string[]
  openNow: string | undefined
  /** How many changes made here wait for each. */
  waiting: ReadonlyMap<string, number>
  busy: boolean
  onConnect: (server: string) => void
  onForget: (server: string) => void
}

/** The servers used on this computer. */
export function RecentServers({ servers, openNow, waiting, busy, onConnect, onForget }: RecentServersProps) {
  const { t } = useStrings()
  const headingId = useId()

  function factsOf(server: string) {
    const count = waiting.get(server) ?? 0
    return [server === openNow && t('hosted.dialog.openNow'), count > 0 && plural(t, WAITING, count)]
      .filter(Boolean)
      .join(' · ')
  }

  return (
    <div className="hosted-servers">
      <h3 id={headingId}>{t('hosted.dialog.recent')}</h3>
      <ul aria-labelledby={headingId}>
        {servers.map((server) => {
          const name = server.replace(/^https:\/\//, '')
          return (
            <li key={server}>
              <div>
                {name}
                <small>{factsOf(server)}</small>
              </div>
              <Button
                size="small"
                disabled={busy}
                aria-label={t('hosted.dialog.connectTo', { origin: name })}
                onClick={() => onConnect(server)}
              >
                {t('hosted.dialog.connect')}
              </Button>
              {server !== openNow && (
                <Button
                  size="small"
                  variant="quiet"
                  disabled={busy}
                  title={t('hosted.dialog.forgetOneHint', { origin: server })}
                  aria-label={t('hosted.dialog.forgetOneHint', { origin: server })}
                  onClick={() => onForget(server)}
                >
                  {t('hosted.dialog.forgetOne')}
                </Button>
              )}
            </li>
          )
        })}
      </ul>
    </div>
  )
}
