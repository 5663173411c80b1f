import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Preview } from '#renderer/kit/recordPage/Preview.tsx'
import { RecordActions } from '#renderer/kit/recordPage/RecordActions.tsx'
import { pickedPerson } from '#renderer/model/kinds/personReference.ts'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import type { RegisterEntry } from '#renderer/model/people/registerEntry.ts'
import { entryText } from '#renderer/model/people/shownPerson.ts'
import { mayDo } from '#renderer/records/people/personRights.ts'
import { useChoose } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'

import { usePeoplePage } from '../peoplePage.ts'
import { personMenu } from '../personMenu.ts'
import { PersonFacts } from './PersonFacts.tsx'
import { PersonReader } from './PersonReader.tsx'

interface PersonPreviewProps {
  readonly person: RegisterEntry
  /** As the list shows them. */
  readonly ids: readonly string[]
}

/** Reads one person over the list. */
export function PersonPreview({ person, ids }: PersonPreviewProps) {
  const { t } = useStrings()
  const { people: register, share } = useParts()
  const { ask, saying } = usePeoplePage()
  const names = usePersonNames()
  const choose = useChoose()
  const { id, state } = person
  const isMe = names.isMe(pickedPerson(id))
  const mayCorrect = state !== 'forgotten' && mayDo(register, 'change', id)
  const acts = {
    isMe,
    ask,
    setMe: (me?: string) =>
      void saying.run(register.setMe(me), () => t(me === undefined ? 'people.saved' : 'people.thisIsYou')),
    copyLink: () => share.shareTo({ scope: ROOT_SCOPE, page: 'people', id }),
  }
  return (
    <Preview
      ids={ids}
      currentId={id}
      onSelect={(next) => choose({ id: next })}
      title={entryText(person, t)}
      listWord={t('people.listWord')}
      dataGuide="people.person"
      actions={
        <RecordActions
          edit={
            mayCorrect
              ? { onPress: () => ask({ kind: 'correct', person }), guide: 'people.correct' }
              : undefined
          }
          more={personMenu(person, register, acts, t)}
          moreGuide="people.more"
        />
      }
      facts={<PersonFacts person={person} isMe={isMe} />}
    >
      <PersonReader key={id} person={person} />
    </Preview>
  )
}
