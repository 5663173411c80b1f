import { useMemo } from 'react'

import { Dialog } from '#renderer/kit/dialogs/Dialog.tsx'
import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Picker } from '#renderer/kit/picker/Picker.tsx'
import { entriesOf, type RegisterEntry } from '#renderer/model/people/registerEntry.ts'
import { entryText } from '#renderer/model/people/shownPerson.ts'
import { tellsApart } from '#renderer/records/people/personWords.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { byName } from '#shared/order.ts'

import { usePeoplePage } from '../peoplePage.ts'

/** Asks which other entry is the same person. */
export function MergePick({ person }: { readonly person: RegisterEntry }) {
  const { t } = useStrings()
  const { people: register } = useParts()
  const { ask } = usePeoplePage()
  const { people } = register
  const close = () => ask(undefined)

  const others = useMemo(
    () => entriesOf(people ?? []).filter(({ id, state }) => id !== person.id && state !== 'forgotten'),
    [people, person.id],
  )
  const options = useMemo(
    () =>
      others
        .map((other) => ({
          id: other.id,
          label: entryText(other, t),
          detail: tellsApart(other, register, t),
        }))
        .toSorted((one, other) => byName(one.label, other.label)),
    [others, register, t],
  )
  const pick = (id: string) => {
    const other = others.find((each) => each.id === id)
    if (other) ask({ kind: 'merge', one: person, other })
  }

  return (
    <Dialog
      open
      size="m"
      title={t('people.mergePickTitle', { name: entryText(person, t) })}
      onClose={close}
      actions={{ cancel: { label: t('common.cancel'), onClick: close } }}
    >
      <Picker
        autoFocus
        idleAtStart
        label={t('people.mergePickLabel')}
        placeholder={t('people.search')}
        options={options}
        onPick={({ id }) => pick(id)}
      />
      <FieldText>{t('people.mergePickNote')}</FieldText>
    </Dialog>
  )
}
