import './connect.css'
import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { Dialog } from '#renderer/kit/dialogs/Dialog.tsx'
import { DialogDanger } from '#renderer/kit/dialogs/DialogFacts.tsx'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { Tick } from '#renderer/kit/fields/Tick.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { SourceProblem } from '#renderer/shell/sources/sourceProvider.ts'

import type { ConnectQuestion } from './connectAsking.ts'
import type { ConnectSettings, TurnedDown } from './connectTo.ts'
import { RecentServers } from './RecentServers.tsx'
import { useConnecting } from './useConnecting.ts'

export interface ConnectDialogProps extends Omit<ConnectSettings, 'host' | 's'> {
  question: ConnectQuestion
  /** Absent where nobody takes reports. */
  onReport?: ((problem: SourceProblem) => void) | undefined
}

/** Asks for the address of a shared server, until one has let the person in or they give up. */
export function ConnectDialog({ question, onReport, ...settings }: ConnectDialogProps) {
  const { t } = useStrings()
  const { isDesktop, known, waiting, busy, turnedDown, connect, forget, drop } = useConnecting(
    question,
    settings,
  )
  const [written, write] = useState<string>()
  const [asSomeoneElse, signInAsSomeoneElse] = useState(false)
  const hasRecent = known.recent.length > 0
  const proposed = question.linked ?? (hasRecent ? undefined : known.remembered) ?? ''
  const address = (written ?? proposed).trim()
  const mayForget = !question.linked && !hasRecent && known.remembered !== undefined

  return (
    <Dialog
      open
      size="m"
      title={t('hosted.dialog.title')}
      onClose={() => question.answer()}
      working={busy}
      onSubmit={() => address && void connect(address, asSomeoneElse)}
      actions={{
        aside: [mayForget && { label: t('hosted.dialog.forget'), onClick: forget, disabled: busy }],
        cancel: { label: t('hosted.dialog.cancel'), onClick: () => question.answer(), disabled: busy },
        outcome: {
          label: busy ? t('hosted.dialog.working') : t('hosted.dialog.connect'),
          type: 'submit',
          working: busy,
          disabled: !address && !busy,
        },
      }}
    >
      <p>{t('hosted.dialog.explain')}</p>
      {turnedDown && (
        <Refusal
          {...turnedDown}
          onRetry={isDesktop ? (server) => void connect(server, true) : undefined}
          onReport={onReport}
        />
      )}
      {hasRecent && (
        <RecentServers
          servers={known.recent}
          openNow={settings.openNow}
          waiting={waiting}
          busy={busy}
          onConnect={(server) => void connect(server, asSomeoneElse)}
          onForget={(server) => void drop(server)}
        />
      )}
      <TextField
        autoFocus
        inputMode="url"
        spellCheck={false}
        label={hasRecent ? t('hosted.dialog.another') : t('hosted.dialog.url')}
        hint={t('hosted.dialog.urlHint')}
        value={written ?? proposed}
        onChange={write}
        disabled={busy}
      />
      {isDesktop && (
        <Tick
          label={t('hosted.dialog.someoneElse')}
          hint={t('hosted.dialog.someoneElseHint')}
          checked={asSomeoneElse}
          disabled={busy}
          onChange={signInAsSomeoneElse}
        />
      )}
    </Dialog>
  )
}

function Refusal({
  sentence,
  problem,
  download,
  unfinished,
  ownTab,
  onRetry,
  onReport,
}: TurnedDown & {
  onRetry: ((server: string) => void) | undefined
  onReport: ((problem: SourceProblem) => void) | undefined
}) {
  const { t } = useStrings()
  return (
    <div role="alert" className="hosted-refusal">
      <DialogDanger title={sentence}>
        {unfinished && onRetry && (
          <Button size="small" onClick={() => onRetry(unfinished)}>
            {t('hosted.dialog.someoneElse')}
          </Button>
        )}
        {download && (
          <a className="kit-link" href={download.address} target="_blank" rel="noopener noreferrer">
            {t('hosted.update.get')} · {download.from}
          </a>
        )}
        {ownTab && (
          <a className="kit-link" href={ownTab} target="_blank" rel="noopener noreferrer">
            {t('hosted.dialog.openOwnTab', { origin: ownTab })}
          </a>
        )}
        {problem && onReport && (
          <Button size="small" variant="quiet" onClick={() => onReport(problem)}>
            {t('hosted.feedback.report')}
          </Button>
        )}
      </DialogDanger>
    </div>
  )
}
