import { Dialog } from '#renderer/kit/dialogs/Dialog.tsx'
import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { pickedPerson } from '#renderer/model/kinds/personReference.ts'
import type { RegisterEntry } from '#renderer/model/people/registerEntry.ts'
import { entryText } from '#renderer/model/people/shownPerson.ts'
import { KIND_LABEL } from '#renderer/records/people/personWords.ts'
import { useScopeNames } from '#renderer/records/scopeFields/useScopeNames.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'
import { useShell } from '#renderer/shell/sources/useShell.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { usePeoplePage } from '../peoplePage.ts'
import { standingText } from '../peopleRows.ts'
import { UNREAD, useMentions, usePointsAt } from '../reader/usePersonFound.ts'
import { type WhatIsHeld, whatWeHold } from './whatWeHold.ts'

/** All that is held about one person, to read and to hand on to them. */
export function WhatWeHold({ person }: { readonly person: RegisterEntry }) {
  const { t, language } = useStrings()
  const { people: register, services } = useParts()
  const { hostControls } = useShell()
  const { ask, saying } = usePeoplePage()
  const names = usePersonNames()
  const { id, name, kind, email } = person
  const found = usePointsAt(id)
  const mentioned = useMentions(name)
  const isUnread = found === UNREAD || mentioned === UNREAD
  const pointsAt = found === UNREAD ? undefined : found
  const mentions = mentioned === UNREAD ? undefined : mentioned
  const isComplete = pointsAt !== undefined && (name === undefined || mentions !== undefined)
  const held = whatWeHold(person, {
    people: register.people ?? [],
    isMe: names.isMe(pickedPerson(id)),
    assignments: register.assignmentsOf?.(id),
    pointsAt,
    mentions,
  })
  const shown = entryText(person, t)
  const entry = [name, email, t(KIND_LABEL[kind]), standingText(person, register.today, t, language)]
  const sections = sectionsOf(held, entry.filter(Boolean).join(' · '), useScopeNames(), t)
  const close = () => ask(undefined)

  /** What lacks something would be a false answer to whoever asked. */
  const copying = isUnread ? { reason: t('people.foundUnread') } : { working: !isComplete }
  const copy = (text: string) =>
    hostControls.copyText(text).then(
      () => saying.say(t('people.holdCopied'), 'success'),
      (cause: unknown) => services.failed('people.copy', cause, 'people.holdNotCopied'),
    )
  return (
    <Dialog
      open
      size="l"
      title={t('people.holdTitle', { name: shown })}
      onClose={close}
      actions={{
        cancel: { label: t('common.close'), onClick: close },
        aside: [
          {
            label: t('people.holdCopyText'),
            ...copying,
            onClick: () => void copy(asText(shown, sections, t)),
          },
          {
            label: t('people.holdCopyJson'),
            ...copying,
            onClick: () => void copy(JSON.stringify(held, undefined, 2)),
          },
        ],
      }}
    >
      {isUnread ? (
        <p role="alert">{t('people.foundUnread')}</p>
      ) : (
        <>
          <p>{t('people.holdNote')}</p>
          <Held sections={sections} />
        </>
      )}
      {mentions && <FieldText>{t('people.mentionsNote', { count: mentions.length })}</FieldText>}
    </Dialog>
  )
}

function Held({ sections }: { readonly sections: readonly HeldSection[] }) {
  const { t } = useStrings()
  return (
    <dl className="people-held">
      {sections.map(({ label, lines }) => (
        <div key={label}>
          <dt>{label}</dt>
          {lines.length === 0 && <dd className="people__quiet">{t('people.holdNone')}</dd>}
          {lines.map((line, at) => (
            <dd key={at}>{line}</dd>
          ))}
        </div>
      ))}
    </dl>
  )
}

interface HeldSection {
  readonly label: string
  readonly lines: readonly string[]
}

function sectionsOf(
  held: WhatIsHeld,
  entry: string,
  nameOfScope: (path: string) => string,
  t: Translate,
): readonly HeldSection[] {
  const { id, pseudonym } = held.register
  const code = t('people.holdPseudonym', { code: pseudonym ?? '' })
  return [
    { label: t('people.holdEntry'), lines: [entry, `${id} · ${code}`] },
    { label: t('people.holdYou'), lines: [t(held.thisIsMe ? 'people.holdYes' : 'people.holdNo')] },
    { label: t('people.holdMerged'), lines: held.mergedFrom },
    { label: t('people.holdRoles'), lines: held.assignments },
    { label: t('people.holdNamedOn'), lines: held.namedIn },
    { label: t('people.holdSigned'), lines: held.signed },
    { label: t('people.holdRule'), lines: held.derived },
    {
      label: t('people.holdTyped'),
      lines: held.mentions.map(({ title, scope }) => `${title} (${nameOfScope(scope)})`),
    },
    { label: t('people.holdComments'), lines: held.comments },
    { label: t('people.holdLines'), lines: held.reportingLines },
  ]
}

function asText(name: string, sections: readonly HeldSection[], t: Translate): string {
  const blocks = sections.map(({ label, lines }) =>
    [label, ...(lines.length > 0 ? lines : [t('people.holdNone')]).map((line) => `- ${line}`)].join('\n'),
  )
  return [name, ...blocks].join('\n\n')
}
