/*
 * Words what a chosen last day does to somebody's roles. useEnding takes the person's assignments
 * from the register and everybody's from the tree, lets endingOn and leftVacant sort them, and
 * joins the results into at most two texts. The smaller functions below it word single parts, and
 * other dialogs use some of them too.
 */
import { useMemo } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import { isDay } from '#renderer/model/kinds/storedDays.ts'
import type { RegisterEntry } from '#renderer/model/people/registerEntry.ts'
import type { HeldAssignment } from '#renderer/model/treeIndex/personInOrganisation.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { plural } from '#shared/words/translate.ts'

import { endingOn, leftVacant } from './endingOn.ts'

interface EndingSaid {
  /** Absent where nobody knows of roles. */
  readonly endsText?: string
  /** Absent while nothing would begin after the day. */
  readonly laterText?: string
}

/** What a last day does to the roles of a person, in words. */
export function useEnding({ id }: RegisterEntry, lastDay: string): EndingSaid {
  const { t, language } = useStrings()
  const { people, tree } = useParts()
  const { assignmentsOf } = people
  const { index } = tree
  return useMemo(() => {
    // Without role data or a valid day both texts stay absent, and the dialog leaves their lines
    // out.
    if (!assignmentsOf || !isDay(lastDay)) return {}
    const { ending, later } = endingOn(assignmentsOf(id), lastDay)
    // Whether a role falls vacant depends on who else holds it, so the person's own assignments
    // are not enough.
    const everybodys = index.assignments().map(({ assignment }) => assignment)
    const vacant = leftVacant(ending, everybodys, lastDay).map(({ unit, role }) =>
      t('people.leaveVacancy', { unit, role }),
    )
    const day = formatDay(lastDay, language)
    // The first text is there even when no role ends, since endsWords has a sentence for that; a
    // later count of 0 adds no second key.
    return {
      endsText: [endsWords(ending, t), ...vacant].join(' '),
      ...(later > 0 && { laterText: laterWords(later, day, t) }),
    }
  }, [assignmentsOf, index, id, lastDay, t, language])
}

function endsWords(ending: readonly HeldAssignment[], t: Translate): string {
  if (ending.length === 0) return t('people.leaveEndsNone')
  return plural(t, { one: 'people.leaveEndsOne', other: 'people.leaveEndsOther' }, ending.length, {
    roles: rolesWords(ending, t),
  })
}

export function rolesWords(held: readonly HeldAssignment[], t: Translate): string {
  return held.map(({ role, unit }) => t('people.roleIn', { role, unit })).join(', ')
}

export function laterWords(later: number, day: string, t: Translate): string {
  return plural(t, { one: 'people.mergeLeftLaterOne', other: 'people.mergeLeftLaterOther' }, later, { day })
}
