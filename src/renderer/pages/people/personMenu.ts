import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'
import { type RegisterEntry, standingOn } from '#renderer/model/people/registerEntry.ts'
import { mayDo } from '#renderer/records/people/personRights.ts'
import type { PeopleRegister } from '#renderer/shell/people/usePeopleRegister.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { PeopleQuestion } from './peoplePage.ts'

interface MenuActs {
  readonly isMe: boolean
  ask(question: PeopleQuestion): void
  /** Says that the person is whoever uses the app, or no longer is. */
  setMe(id?: string): void
  copyLink(): void
}

/** What can be done with a person beside correcting them. */
export function personMenu(
  person: RegisterEntry,
  register: Pick<PeopleRegister, 'may' | 'meSaid' | 'readOnly' | 'today'>,
  { isMe, ask, setMe, copyLink }: MenuActs,
  t: Translate,
): readonly MenuEntry[] {
  const { id, state } = person
  const isNamed = state !== 'forgotten'
  const may = (action: 'forget' | 'leave' | 'merge' | 'remove') => mayDo(register, action, id)
  const isHere = standingOn(person, register.today) === 'active'
  const mayBeMe = isNamed && (isMe || isHere) && !register.readOnly && !register.meSaid
  const asks = (label: string, kind: Exclude<PeopleQuestion['kind'], 'add' | 'import' | 'merge'>) => ({
    label: t(label),
    onSelect: () => ask({ kind, person }),
  })
  const changes = [
    ...(state === 'active' && may('leave')
      ? [{ ...asks('people.markLeftAsk', 'leave'), 'data-guide': 'people.markLeft' }]
      : []),
    ...(state === 'left' && may('leave')
      ? [{ ...asks('people.takeBackLeavingAsk', 'takeBack'), 'data-guide': 'people.takeBackLeaving' }]
      : []),
    ...(isNamed && may('merge')
      ? [{ ...asks('people.mergeWith', 'mergePick'), 'data-guide': 'people.mergeWith' }]
      : []),
    ...(isNamed && may('forget')
      ? [{ ...asks('people.forgetAsk', 'forget'), final: true, 'data-guide': 'people.forget' }]
      : []),
    ...(!isNamed && may('remove')
      ? [{ ...asks('people.removeAsk', 'remove'), final: true, 'data-guide': 'people.remove' }]
      : []),
  ]
  return [
    ...(mayBeMe
      ? [
          {
            label: t(isMe ? 'people.notMe' : 'people.thisIsMe'),
            onSelect: () => setMe(isMe ? undefined : id),
            'data-guide': 'people.thisIsMe',
          },
        ]
      : []),
    { label: t('common.copyLink'), onSelect: copyLink },
    { ...asks('people.holdAsk', 'hold'), 'data-guide': 'people.hold' },
    ...(changes.length > 0 ? [{ line: true } as const, ...changes] : []),
  ]
}
