/*
 * Copies a text and tells on the button itself whether that worked; after two seconds the label
 * goes back.
 */
import { useEffect, useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

const SAID_MS = 2000

export function CopyButton({ text, copyText }: { text: string; copyText: (text: string) => Promise<void> }) {
  const { t } = useStrings()
  const [outcome, setOutcome] = useState<string>()
  // The cleanup stops a running timer when the outcome changes or the button is unmounted.
  useEffect(() => {
    if (outcome === undefined) return undefined
    const over = setTimeout(() => setOutcome(undefined), SAID_MS)
    return () => clearTimeout(over)
  }, [outcome])
  const copy = () =>
    copyText(text).then(
      () => setOutcome('hosted.agents.copied'),
      () => setOutcome('shell.copyFailed'),
    )
  return <Button onClick={() => void copy()}>{t(outcome ?? 'hosted.agents.copy')}</Button>
}
