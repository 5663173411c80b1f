import { useEffect, useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

const COPIED_MS = 2000

export function CopyButton({ text, copyText }: { text: string; copyText: (text: string) => Promise<void> }) {
  const { t } = useStrings()
  const [isCopied, setCopied] = useState(false)
  useEffect(() => {
    if (!isCopied) return undefined
    const over = setTimeout(() => setCopied(false), COPIED_MS)
    return () => clearTimeout(over)
  }, [isCopied])
  const copy = () =>
    copyText(text).then(
      () => setCopied(true),
      () => undefined,
    )
  return (
    <Button onClick={() => void copy()}>{t(isCopied ? 'hosted.agents.copied' : 'hosted.agents.copy')}</Button>
  )
}
