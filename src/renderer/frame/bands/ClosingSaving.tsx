import { useEffect, useEffectEvent, useState } from 'react'

import { Dialog } from '#renderer/kit/dialogs/Dialog.tsx'
import { leaveWithDrafts } from '#renderer/kit/drafts/leaveWithDrafts.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { CommandBus } from '#renderer/shell/parts/commands.ts'
import type { AppCommand } from '#shared/appCommands/appCommand.ts'

interface ClosingSavingProps {
  readonly on: CommandBus['on']
  /** The host's ways to close the window after all, or to keep it; a browser tab has neither. */
  readonly leave?: (() => void) | undefined
  readonly keep?: (() => void) | undefined
  /** Sends the writes that are not yet sent. */
  readonly send?: (() => void) | undefined
}

/** Stands while the window waits for its writes before it closes. */
export function ClosingSaving({ on, leave, keep, send }: ClosingSavingProps) {
  const { t } = useStrings()
  const [isSaving, setSaving] = useState(false)
  const answer = useEffectEvent((command: AppCommand) => {
    if (command.type === 'closing') setSaving(command.saving)
    if (command.type === 'save' || (command.type === 'closing' && command.saving)) send?.()
    if (command.type === 'closeAsked' && leave) leaveWithDrafts(leave, { stay: keep })
  })
  useEffect(() => on((command) => answer(command)), [on])

  return (
    <Dialog open={isSaving} working title={t('shell.saving')} onClose={() => {}}>
      <p>{t('shell.savingBeforeClose')}</p>
    </Dialog>
  )
}
