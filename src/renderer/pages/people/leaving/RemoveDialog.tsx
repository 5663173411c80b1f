import { Dialog } from '#renderer/kit/dialogs/Dialog.tsx'
import { DialogDanger } from '#renderer/kit/dialogs/DialogFacts.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { RegisterEntry } from '#renderer/model/people/registerEntry.ts'
import { entryText } from '#renderer/model/people/shownPerson.ts'
import { useChoose } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { usePeoplePage } from '../peoplePage.ts'

/** Asks before what is left of a forgotten person goes too. */
export function RemoveDialog({ person }: { readonly person: RegisterEntry }) {
  const { t } = useStrings()
  const { people: register } = useParts()
  const { ask, saying } = usePeoplePage()
  const choose = useChoose()
  const close = () => ask(undefined)

  function remove() {
    close()
    // Left first, since the page tells of a person whom it shows and the register no longer has.
    choose({ id: undefined })
    void saying.run(register.remove(person.id), () => t('people.removeDone'))
  }

  return (
    <Dialog
      open
      title={t('people.removeTitle', { pseudonym: entryText(person, t) })}
      onClose={close}
      actions={{
        cancel: { label: t('common.cancel'), onClick: close },
        outcome: { label: t('people.remove'), danger: true, onClick: remove },
      }}
    >
      <DialogDanger title={t('people.removeBody')} />
    </Dialog>
  )
}
