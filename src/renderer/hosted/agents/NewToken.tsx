/*
 * Makes a token through agents.mint and shows its secret for copying. The name is held by the
 * caller, while the scopes, the days, the secret and the last refusal live here, so the component
 * must stay mounted for the secret to stay readable. A success shows the secret, empties the name
 * and calls onMade; a refusal changes only the message.
 */
import { type FormEvent, useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { CopyButton } from '#renderer/kit/buttons/CopyButton.tsx'
import { Field } from '#renderer/kit/fields/Field.tsx'
import { Switch } from '#renderer/kit/fields/Switch.tsx'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { TextInput } from '#renderer/kit/fields/TextInput.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { SlotProps } from '#renderer/shell/sources/sourceScreens.ts'

import type { AgentsClient } from './agentsClient.ts'

export interface NewTokenProps extends Pick<SlotProps, 'copyText'> {
  agents: Pick<AgentsClient, 'mint'>
  /** Whether the person may let an agent write. */
  mayWrite: boolean
  /** What is typed, guarded by the page. */
  tokenName: string
  /**
   * Also called with an empty name after a success, which ends the draft that the page holds for
   * it.
   */
  nameToken: (name: string) => void
  onMade: () => void
}

const DEFAULT_DAYS = 90
/**
 * Serves the input and the check in the code alike; the form is noValidate, so the browser does
 * not enforce the limit on submit.
 */
const MOST_DAYS = 3650

/** Makes a token for an agent that cannot sign in by itself. Its secret stands here until the page goes. */
export function NewToken({ agents, mayWrite, tokenName: name, nameToken, copyText, onMade }: NewTokenProps) {
  const { t } = useStrings()
  const [reads, setReads] = useState(true)
  // Remembers the wish alone. It counts only together with mayWrite, so the switch turns on by
  // itself once the right to write is known.
  const [writes, setWrites] = useState(true)
  const [days, setDays] = useState(String(DEFAULT_DAYS))
  const [isMaking, setMaking] = useState(false)
  const [secret, setSecret] = useState<string>()
  const [refusal, setRefusal] = useState<string>()

  // Typed text becomes a number here: an empty field gives 0 and falls below 1, 1.5 is not whole,
  // 3650 passes and 3651 is refused.
  const lasts = Number(days)
  const isRefused = name.trim() === '' || !Number.isInteger(lasts) || lasts < 1 || lasts > MOST_DAYS
  async function make(submission: FormEvent) {
    submission.preventDefault()
    // Enter in a field submits as well, so the check is made here too. isMaking keeps a second
    // submission from making another token while the first is under way.
    if (isRefused || isMaking) return
    setMaking(true)
    // Writing is asked for only if the person may grant it: with both switches on but mayWrite
    // false, only 'read' is sent.
    const scopes = [...(reads ? ['read'] : []), ...(writes && mayWrite ? ['write'] : [])]
    const answer = await agents.mint({ name, scopes, days: lasts })
    setMaking(false)
    // Returns before the secret is touched, so the one from an earlier token stays on the page; it
    // could not be shown again.
    if (!('secret' in answer)) return setRefusal(answer.refused ?? t('hosted.agents.readFailed'))
    setRefusal(undefined)
    setSecret(answer.secret)
    // The name field is read-only while the token is made, so this does not wipe words typed in
    // the meantime.
    nameToken('')
    onMade()
  }
  return (
    <form noValidate onSubmit={(submission) => void make(submission)}>
      <TextField readOnly={isMaking} label={t('hosted.agents.tokenName')} value={name} onChange={nameToken} />
      <div className="agents-page__row">
        <Switch label={t('hosted.agents.read')} checked={reads} onChange={setReads} />
        <Switch
          label={t('hosted.agents.write')}
          checked={writes && mayWrite}
          disabled={!mayWrite}
          onChange={setWrites}
        />
      </div>
      <Field label={t('hosted.agents.days')}>
        {(ties) => (
          <TextInput
            {...ties}
            type="number"
            min={1}
            max={MOST_DAYS}
            value={days}
            onChange={(change) => setDays(change.target.value)}
          />
        )}
      </Field>
      <div>
        <Button
          type="submit"
          variant="primary"
          reason={isRefused ? t('hosted.agents.nameFirst') : undefined}
          working={isMaking}
        >
          {t('hosted.agents.newToken')}
        </Button>
      </div>
      <p className="agents-page__quiet">
        {t('hosted.agents.shownOnce')} {!mayWrite && t('hosted.agents.readerOnly')}
      </p>
      {refusal !== undefined && (
        <p role="alert" className="agents-page__refused">
          {t('hosted.agents.tokenRefused', { why: refusal })}
        </p>
      )}
      {secret !== undefined && (
        <div className="agents-page__row">
          <code>{secret}</code>
          <CopyButton
            text={secret}
            copyText={copyText}
            label={t('hosted.agents.copy')}
            copied={t('hosted.agents.copied')}
          />
        </div>
      )}
    </form>
  )
}
