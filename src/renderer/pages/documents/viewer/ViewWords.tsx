import { useStrings } from '#renderer/kit/language/useStrings.ts'

/** What is said in place of a view; `words` is the key of its text. */
export function ViewWords({ caption, words }: { caption: string; words: string }) {
  const { t } = useStrings()
  return (
    <span className="md-missing">
      {caption && <span>{caption} — </span>}
      {t(words)}
    </span>
  )
}
