import { useStrings } from '#renderer/kit/language/useStrings.ts'

interface BlockFailureProps {
  /** The key of its text. */
  title: string
  reason: string
  body: string
}

/** A block that cannot be drawn says why, and shows what is written in it. */
export function BlockFailure({ title, reason, body }: BlockFailureProps) {
  const { t } = useStrings()
  return (
    <>
      <p className="md-failed">
        {t(title)} {reason}
      </p>
      <pre>{body}</pre>
    </>
  )
}
