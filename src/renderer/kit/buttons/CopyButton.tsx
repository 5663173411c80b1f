import { useEffect, useState } from 'react'

import { useStrings } from '../language/useStrings.ts'
import { Button, type ButtonProps } from './Button.tsx'

const SAID_MS = 2000

export interface CopyButtonProps extends Pick<ButtonProps, 'size' | 'variant'> {
  text: string
  copyText: (text: string) => Promise<void>
  label: string
  /** What it says for a moment once the text is copied. */
  copied: string
}

export function CopyButton({ text, copyText, label, copied, ...look }: CopyButtonProps) {
  const { t } = useStrings()
  const [outcome, setOutcome] = useState<'copied' | 'failed'>()
  useEffect(() => {
    if (outcome === undefined) return undefined
    const over = setTimeout(() => setOutcome(undefined), SAID_MS)
    return () => clearTimeout(over)
  }, [outcome])
  const copy = () =>
    copyText(text).then(
      () => setOutcome('copied'),
      () => setOutcome('failed'),
    )
  const says = { copied, failed: t('shell.copyFailed') }
  return (
    <Button {...look} onClick={() => void copy()}>
      {outcome ? says[outcome] : label}
    </Button>
  )
}
