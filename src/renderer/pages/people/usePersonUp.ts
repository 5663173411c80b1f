import { useEffect, useEffectEvent, useMemo } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { type RegisterEntry, registerOf, resolvePerson } from '#renderer/model/people/registerEntry.ts'
import type { Saying } from '#renderer/records/people/useSaying.ts'
import { useChoose, usePlace } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

/** The person whom the place names. One whom the register does not have is let go, with a word. */
export function usePersonUp({ say }: Saying): RegisterEntry | undefined {
  const { t } = useStrings()
  const { id } = usePlace()
  const choose = useChoose()
  const { people, current } = useParts().people
  const person = useMemo(() => people && entryIn(people, id), [people, id])

  const isUnknown = id !== undefined && people !== undefined && !person
  const letGo = useEffectEvent(() => {
    // Somebody may have been added since this was drawn.
    if (entryIn(current() ?? [], id)) return
    choose({ id: undefined })
    say(t('people.unknown'), 'error')
  })
  useEffect(() => {
    if (isUnknown) letGo()
  }, [isUnknown])
  return person
}

function entryIn(people: readonly RegisterEntry[], id: string | undefined): RegisterEntry | undefined {
  return id === undefined ? undefined : resolvePerson(id, registerOf(people))
}
