import './yourWork.css'
import { type DiagnosticsEntry, formatDiagnostic } from '#renderer/host/diagnosticLines.ts'
import { Button } from '#renderer/kit/buttons/Button.tsx'
import { CopyButton } from '#renderer/kit/buttons/CopyButton.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import { clockTime } from '#renderer/model/days/dayWords.ts'
import { useUnwritten } from '#renderer/shell/notKept/useUnwritten.ts'
import type { SlotProps } from '#renderer/shell/sources/sourceScreens.ts'

import { ReportButton, type ReportProblem } from '../feedback/ReportButton.tsx'
import { secondsUntil } from '../frame/HoldScreen.tsx'
import type { HostedInside } from '../source/hostedInside.ts'
import { sayingFor } from './sayingFor.ts'
import { useReaching } from './useReaching.ts'
import { WaitingSteps } from './WaitingSteps.tsx'
import { standingOf, wordOf } from './wordFor.ts'

export interface YourWorkProps extends Pick<SlotProps, 'copyText' | 'open' | 'session'> {
  inside: HostedInside
  onSignIn: () => void
  /** Absent where nobody takes reports. */
  onReport?: ReportProblem | undefined
}

/** What a person is told of their work on a server: how it stands, what is not there yet, and what needs them. */
export function YourWork({ inside, session, open, copyText, onSignIn, onReport }: YourWorkProps) {
  const { t, language } = useStrings()
  useReaching(inside)
  const { name, connected, reaching, trail, work } = inside
  // Tabs that share their work have no server to name.
  const host = reaching ? name : t('hosted.work.thisComputer')
  const unwritten = useUnwritten()
  const word = wordOf(inside, session?.scope, unwritten)
  const pending = work.pending()
  const isOffline = connected?.() === false
  const last = reaching?.lastReached()
  const time = last === undefined ? undefined : clockTime(new Date(last), language)
  const isSavedAt = word.name === 'saved' && time !== undefined
  const next = secondsUntil(reaching?.nextTry())

  const saying = sayingFor({ ...standingOf(inside), notKept: 0, signedIn: undefined })

  function tryNow() {
    reaching?.tryNow()
    inside.session.flush()
  }

  return (
    <>
      {/* What was refused is told below, with its reason and the ways out. */}
      {word.name !== 'notWritten' && (
        <PanelSection>
          <p role="status">
            {t(isSavedAt ? 'hosted.says.savedAt' : word.sentence, {
              count: word.count,
              host,
              seconds: Math.round((reaching?.sendingFor(pending) ?? 0) / 1000),
              ...(time !== undefined && { time }),
            })}
          </p>
          {word.detail && <p>{word.detail}</p>}
          {isOffline && (
            <p className="hosted-work__quiet">
              {time !== undefined && `${t('hosted.work.lastReached', { host, time })} `}
              {next !== undefined && next > 0 && `${t('hosted.work.tryingIn', { seconds: next })} `}
              {session && t('hosted.work.keepWorking')}
            </p>
          )}
          <div className="hosted-work__acts">
            {word.name === 'signedOut' && (
              <Button variant="primary" onClick={onSignIn}>
                {t('hosted.signIn')}
              </Button>
            )}
            {reaching && (isOffline || pending.length > 0) && (
              <Button onClick={tryNow}>{t('hosted.work.tryNow')}</Button>
            )}
            {saying && (
              <ReportButton
                onReport={onReport}
                problem={{
                  where: 'hosted.work',
                  key: saying.key,
                  message: t(saying.key, { count: saying.count }),
                }}
              />
            )}
          </div>
        </PanelSection>
      )}
      <WaitingSteps inside={inside} session={session} open={open} copyText={copyText} />
      {trail && (
        <PanelSection>
          <Trail entries={trail()} copyText={copyText} />
        </PanelSection>
      )}
    </>
  )
}

const SHOWN = 12

/** What was reported of this server, for whoever helps. */
function Trail({
  entries,
  copyText,
}: Pick<SlotProps, 'copyText'> & { entries: readonly DiagnosticsEntry[] }) {
  const { t, language } = useStrings()
  return (
    <details className="hosted-work__trail">
      <summary>{t('hosted.work.details')}</summary>
      {entries.length === 0 ? (
        <p>{t('hosted.work.trailEmpty')}</p>
      ) : (
        <>
          <ol>
            {entries.slice(-SHOWN).map(({ at, level, message }, index) => (
              <li key={`${at} ${index}`}>
                {clockTime(new Date(at), language)} {level} {message}
              </li>
            ))}
          </ol>
          <div className="hosted-work__acts">
            <CopyButton
              size="small"
              variant="quiet"
              text={entries.map(formatDiagnostic).join('\n')}
              copyText={copyText}
              label={t('hosted.work.copy')}
              copied={t('hosted.work.copied')}
            />
          </div>
        </>
      )}
    </details>
  )
}
