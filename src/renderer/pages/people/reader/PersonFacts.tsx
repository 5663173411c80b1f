import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PreviewFact } from '#renderer/kit/recordPage/Preview.tsx'
import type { RegisterEntry } from '#renderer/model/people/registerEntry.ts'
import { addressText } from '#renderer/records/people/personWords.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { standingAlone } from '#shared/words/labelForms.ts'

interface PersonFactsProps {
  readonly person: RegisterEntry
  readonly isMe: boolean
}

export function PersonFacts({ person, isMe }: PersonFactsProps) {
  const { t, language } = useStrings()
  const { people: register } = useParts()
  const { email, kind, state } = person
  return (
    <>
      {state !== 'forgotten' && (
        <PreviewFact label={t('people.colEmail')}>
          {email ?? standingAlone(addressText(person, register, t), language)}
        </PreviewFact>
      )}
      {kind === 'external' && <PreviewFact label={t('people.kind')}>{t('people.kindExternal')}</PreviewFact>}
      {isMe && (
        <PreviewFact label={standingAlone(t('people.you'), language)}>{t('people.thisIsYou')}</PreviewFact>
      )}
    </>
  )
}
