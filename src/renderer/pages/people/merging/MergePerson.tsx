import { useState } from 'react'

import { Dialog } from '#renderer/kit/dialogs/Dialog.tsx'
import { DialogChoices } from '#renderer/kit/dialogs/DialogChoices.tsx'
import { DialogDanger } from '#renderer/kit/dialogs/DialogFacts.tsx'
import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import { mergeAsks, type RegisterEntry } from '#renderer/model/people/registerEntry.ts'
import { entryText } from '#renderer/model/people/shownPerson.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { endingOn } from '../leaving/endingOn.ts'
import { usePeoplePage } from '../peoplePage.ts'
import { keptFirst } from './keptFirst.ts'
import { type Leaving, MergeLeavingChoice } from './MergeLeavingChoice.tsx'
import { useCardWords } from './useCardWords.ts'

interface MergePersonProps {
  readonly one: RegisterEntry
  readonly other: RegisterEntry
}

/** What each answer is called, on its button and once it is done. */
const SAID = {
  plain: { confirm: 'people.mergeConfirm', done: 'people.mergeDone' },
  stillHere: { confirm: 'people.mergeConfirmHere', done: 'people.mergeDoneHere' },
  left: { confirm: 'people.mergeConfirmLeft', done: 'people.mergeDoneLeft' },
} as const

/** Asks which of two entries of one person stays, and takes the other into it. */
export function MergePerson({ one, other }: MergePersonProps) {
  const { t, language } = useStrings()
  const { people: register } = useParts()
  const { ask, saying } = usePeoplePage()
  const [both] = useState(() => keptFirst(one, other, register))
  const [keepId, setKeepId] = useState(both[0].id)
  const [answer, setAnswer] = useState<Leaving>()
  const cardWords = [useCardWords(both[0]), useCardWords(both[1])]

  const [keep, drop] = keepId === both[0].id ? both : [both[1], both[0]]
  const { leftOn } = keep
  const held = register.assignmentsOf?.(drop.id) ?? []
  const asked = mergeAsks(drop, keep) && leftOn !== undefined
  const likely = asked && endingOn(held, leftOn).later > 0 ? 'stillHere' : 'left'
  const leaving = asked ? (answer ?? likely) : undefined
  const said = SAID[leaving ?? 'plain']
  const words = { drop: entryText(drop, t), keep: entryText(keep, t) }
  const close = () => ask(undefined)

  function merge() {
    close()
    void saying.run(register.merge(drop.id, keep.id, leaving), ({ ended }) =>
      t(said.done, { ...words, count: ended, day: formatDay(leftOn ?? '', language) }),
    )
  }

  return (
    <Dialog
      open
      size="m"
      title={
        words.keep === words.drop ? t('people.mergeWhichNamed', { name: words.keep }) : t('people.mergeWhich')
      }
      onClose={close}
      actions={{
        cancel: { label: t('common.cancel'), onClick: close },
        outcome: { label: t(said.confirm), onClick: merge },
      }}
    >
      <DialogChoices
        label={t('people.mergeKeep')}
        value={keepId}
        options={both.map((entry, at) => ({
          value: entry.id,
          label: entryText(entry, t),
          effect: cardWords[at],
        }))}
        onChange={(id) => {
          setKeepId(id)
          setAnswer(undefined)
        }}
      />
      <FieldText>{t('people.mergeBody', words)}</FieldText>
      {drop.email !== undefined && drop.email !== keep.email && (
        <FieldText>{t('people.mergeAddress', { address: drop.email })}</FieldText>
      )}
      {leaving && leftOn !== undefined && (
        <MergeLeavingChoice {...words} lastDay={leftOn} held={held} value={leaving} onChange={setAnswer} />
      )}
      <DialogDanger title={t('people.mergeFinal')} />
    </Dialog>
  )
}
