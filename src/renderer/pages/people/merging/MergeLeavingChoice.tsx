/*
 * Asks which entry is right when one of two to be merged has left, and spells out what each answer
 * does. The effects are worked out from the roles of the entry that goes, with the same helpers as
 * the dialog for leaving.
 */
import { DialogChoices } from '#renderer/kit/dialogs/DialogChoices.tsx'
import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import type { HeldAssignment } from '#renderer/model/treeIndex/personInOrganisation.ts'
import { plural } from '#shared/words/translate.ts'

import { endingOn } from '../leaving/endingOn.ts'
import { laterWords } from '../leaving/useEnding.ts'

export type Leaving = 'left' | 'stillHere'

interface MergeLeavingChoiceProps {
  /** The names of the two entries. */
  readonly drop: string
  readonly keep: string
  readonly lastDay: string
  /** What the entry that goes holds. */
  readonly held: readonly HeldAssignment[]
  /**
   * The caller holds the choice; this component keeps no state of its own.
   */
  readonly value: Leaving
  readonly onChange: (value: Leaving) => void
}

/** One entry has left and the other has not: only a person knows which is true. */
export function MergeLeavingChoice({ drop, keep, lastDay, held, value, onChange }: MergeLeavingChoiceProps) {
  const { t, language } = useStrings()
  // Roles that already end on the last day itself are in neither result, as the merge changes
  // nothing about them.
  const { ending, later } = endingOn(held, lastDay)
  const day = formatDay(lastDay, language)
  const words = { drop, keep, day }
  // Only the first half of the effect of 'left': with two roles ending and one yet to begin, the
  // plural sentence is followed by the one from laterWords.
  const ends =
    ending.length === 0
      ? t('people.mergeLeftNone', words)
      : plural(
          t,
          { one: 'people.mergeLeftEndsOne', other: 'people.mergeLeftEndsOther' },
          ending.length,
          words,
        )
  return (
    <>
      <strong>{t('people.mergeLeftAsk', words)}</strong>
      {later > 0 && <FieldText>{t('people.mergeLater', words)}</FieldText>}
      <DialogChoices
        label={t('people.mergeLeftAsk', words)}
        value={value}
        options={[
          {
            value: 'stillHere',
            label: t('people.mergeStillHere'),
            effect: t('people.mergeStillHereHelp', words),
          },
          {
            value: 'left',
            label: t('people.mergeLeft', words),
            effect: [ends, ...(later > 0 ? [laterWords(later, day, t)] : [])].join(' '),
          },
        ]}
        onChange={onChange}
      />
    </>
  )
}
