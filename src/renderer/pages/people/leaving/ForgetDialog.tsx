/*
 * Asks for confirmation before the register forgets a person, and lists what that ends and which
 * records go on naming them. ForgetDialog holds the question and the action; Effects waits for two
 * lookups, one by id and one by name, and turns their results into sentences. StillHeld adds to
 * such a sentence a list of the records behind it, which opens on request.
 */
import { type ReactNode, useState } from 'react'

import { Dialog } from '#renderer/kit/dialogs/Dialog.tsx'
import { DialogDanger } from '#renderer/kit/dialogs/DialogFacts.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { RegisterEntry } from '#renderer/model/people/registerEntry.ts'
import { entryText } from '#renderer/model/people/shownPerson.ts'
import { heldOn } from '#renderer/records/people/heldOnDay.ts'
import { useScopeNames } from '#renderer/records/scopeFields/useScopeNames.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { plural } from '#shared/words/translate.ts'

import { usePeoplePage } from '../peoplePage.ts'
import { UNREAD, useMentions, usePointsAt } from '../reader/usePersonFound.ts'
import { rolesWords } from './useEnding.ts'

/** Asks before a name goes for good, and says what will still hold it. */
export function ForgetDialog({ person }: { readonly person: RegisterEntry }) {
  const { t } = useStrings()
  const { people: register } = useParts()
  const { ask, saying } = usePeoplePage()
  const { id, pseudonym } = person
  // Worded while the entry still has its name; forget hands the same words to the closing message,
  // which is built after the register has answered.
  const words = { name: entryText(person, t), pseudonym: t('people.former', { code: pseudonym }) }
  const close = () => ask(undefined)

  // Closes first and does not wait: the outcome is told through saying, so it needs no open
  // dialog.
  function forget() {
    close()
    void saying.run(register.forget(id, register.today), () => t('people.forgetDone', words))
  }

  return (
    <Dialog
      open
      size="m"
      title={t('people.forgetTitle', words)}
      onClose={close}
      actions={{
        cancel: { label: t('common.cancel'), onClick: close },
        outcome: { label: t('people.forgetName', words), danger: true, onClick: forget },
      }}
    >
      <p>{t('people.forgetBody', words)}</p>
      <Effects person={person} />
      <DialogDanger title={t('people.forgetFinal')} />
    </Dialog>
  )
}

/**
 * Shows one of three things: an alert once either lookup could not be read, a status while one is
 * still under way, and the list when both are in. The alert is tested first, so a failed lookup is
 * not passed off as still looking.
 */
function Effects({ person: { id, name, state } }: { readonly person: RegisterEntry }) {
  const { t } = useStrings()
  const { assignmentsOf, today } = useParts().people
  const found = usePointsAt(id)
  const mentions = useMentions(name)
  if (found === UNREAD || mentions === UNREAD) return <p role="alert">{t('people.foundUnread')}</p>
  // An entry without a name has no mentions to wait for, so only the lookup by id holds it up.
  if (!found || (name !== undefined && !mentions)) return <p role="status">{t('people.forgetLooking')}</p>

  // Roles are counted for active entries alone; an empty list drops the line about endings.
  const ending = state === 'active' ? heldOn(assignmentsOf?.(id) ?? [], today).now : []
  const { pointers } = found
  // Pointers with a signature are listed by record, the rest only counted: five pointers of which
  // two are signed give a count of 3 and a list made from 2.
  const signed = pointers.filter(({ signedAs }) => signedAs !== undefined)
  const named = pointers.length - signed.length
  return (
    <ul className="people-effects">
      {ending.length > 0 && (
        <li>
          {plural(t, { one: 'people.forgetEndsOne', other: 'people.forgetEndsOther' }, ending.length, {
            roles: rolesWords(ending, t),
          })}
        </li>
      )}
      {named > 0 && (
        <li>{plural(t, { one: 'people.forgetPointsOne', other: 'people.forgetPointsOther' }, named)}</li>
      )}
      {mentions && mentions.length > 0 && (
        // The register cannot take a name out of running text: a person has to.
        <StillHeld records={mentions}>
          {plural(t, { one: 'people.forgetTypedOne', other: 'people.forgetTypedOther' }, mentions.length)}
        </StillHeld>
      )}
      {signed.length > 0 && <StillHeld records={signed}>{t('people.forgetSigned')}</StillHeld>}
    </ul>
  )
}

interface StillHeldProps {
  /**
   * Scope, kind and id together tell one record from another; title and scope are what the reader
   * sees.
   */
  readonly records: readonly {
    readonly scope: string
    readonly kind: string
    readonly id: string
    readonly title: string
  }[]
  readonly children: ReactNode
}

/** What keeps the name, and on request where that is. */
function StillHeld({ records, children }: StillHeldProps) {
  const { t } = useStrings()
  const [isOpen, setOpen] = useState(false)
  const nameOfScope = useScopeNames()
  // Whoever both proposed and signed a decision is named there twice.
  const each = new Map(records.map((record) => [[record.scope, record.kind, record.id].join(' '), record]))
  return (
    <li>
      {children}{' '}
      <button type="button" className="kit-link" aria-expanded={isOpen} onClick={() => setOpen(!isOpen)}>
        {t('people.findThem')}
      </button>
      {isOpen && (
        <ul>
          {Array.from(each, ([key, { title, scope }]) => (
            <li key={key}>
              {title} · {nameOfScope(scope)}
            </li>
          ))}
        </ul>
      )}
    </li>
  )
}
