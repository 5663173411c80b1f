import { useStrings } from '#renderer/kit/language/useStrings.ts'

export function WordCount({ words }: { words: number }) {
  const { t } = useStrings()
  return (
    <small data-testid="md-word-count">
      {words === 1 ? t('md.oneWord') : t('md.words', { count: words })}
    </small>
  )
}
