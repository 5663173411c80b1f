import { useStrings } from '#renderer/kit/language/useStrings.ts'

import { RefLink } from './RefLink.tsx'

interface RecordLineProps {
  /** Its printed number. */
  code: string
  title: string
  status?: string | undefined
  onOpen: () => void
}

export function RecordLine({ code, title, status, onOpen }: RecordLineProps) {
  const { t } = useStrings()
  return (
    <p className="rec-ref__line">
      <code>{code}</code> <strong>{title}</strong>
      {status && <small>{status}</small>}
      <RefLink onOpen={onOpen}>{t('refs.open')}</RefLink>
    </p>
  )
}
