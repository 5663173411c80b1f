import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { PeopleRegister } from '#renderer/shell/people/usePeopleRegister.ts'

import { PersonPicker } from '../people/PersonPicker.tsx'
import { useSaying } from '../people/useSaying.ts'

interface AskWhoWritesProps {
  readonly register: PeopleRegister
  readonly onPick: (person: string) => void
  readonly onCancel: () => void
}

/** Asked once: the answer is remembered as who uses the app. */
export function AskWhoWrites({ register, onPick, onCancel }: AskWhoWritesProps) {
  const { t } = useStrings()
  const saying = useSaying()
  const [isAdding, setIsAdding] = useState(false)
  const pick = (person: string | undefined) => {
    if (person === undefined) return
    void register.setMe(person)
    onPick(person)
  }
  return (
    <div className="rec-composer">
      <p>{t('comments.who')}</p>
      <PersonPicker
        register={register}
        saying={saying}
        value={undefined}
        onChange={pick}
        onAdding={setIsAdding}
      />
      {saying.said?.tone === 'error' && (
        <p key={saying.said.key} role="alert">
          {saying.said.text}
        </p>
      )}
      {!isAdding && (
        <Button variant="quiet" size="small" onClick={onCancel}>
          {t('comments.cancel')}
        </Button>
      )}
    </div>
  )
}
