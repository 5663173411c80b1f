import { useCallback } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import type { Role } from '#renderer/model/kinds/role.ts'
import { unitNames } from '#renderer/model/organisation/unitNames.ts'
import type { SearchHit } from '#renderer/model/search/ranking.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'

import { type HeldRole, rolesOn } from '../people/heldOnDay.ts'
import { useScopeNames } from '../scopeFields/useScopeNames.ts'
import { chipOf, readDays, titleOf } from './hitWords.ts'

/** A found record in the words of the screen. */
export interface HitFacts {
  readonly title: string
  readonly chip: string | undefined
  /** Absent for people, who belong to no scope. */
  readonly scope: string | undefined
  /** What a person does today, and first what they lead. */
  readonly roles: readonly HeldRole[]
  readonly about: string
  readonly detail: string
  readonly snippet: string
}

export function useHitFacts(): (hit: SearchHit) => HitFacts {
  const { t, language } = useStrings()
  const { todayDay, tree } = useParts()
  const { index } = tree
  const { access, register } = usePersonNames()
  const nameOfScope = useScopeNames()
  return useCallback(
    (hit) => {
      const unit = hit.kind === 'element' ? unitNames(index.organisation().units).get(hit.id) : undefined
      // A name that was just changed is not in the index yet.
      const title = unit?.startsWith(titleOf(hit)) ? unit : titleOf(hit)
      const about = hit.about.join(' → ')
      const { leftOn = '' } = (hit.status === 'left' && register?.get(hit.id)) || {}
      return {
        title,
        chip:
          leftOn >= todayDay
            ? t('people.stepLeavesOn', { day: formatDay(leftOn, language) })
            : chipOf(hit, t),
        scope: hit.scope === undefined ? undefined : nameOfScope(hit.scope),
        roles:
          hit.kind === 'person'
            ? leadingFirst(
                rolesOn(access?.assignmentsOf?.(hit.id) ?? [], todayDay),
                index.organisation().roles,
              )
            : [],
        about: about === title ? '' : about,
        detail: readDays(hit.detail ?? '', language),
        snippet: hit.snippet === title ? '' : hit.snippet,
      }
    },
    [t, language, todayDay, index, access, register, nameOfScope],
  )
}

/** The list has room for one role only, and whoever leads is known by that. */
function leadingFirst(held: readonly HeldRole[], roles: readonly Role[]): readonly HeldRole[] {
  const first = held.find(({ role }) => roles.some(({ name, manages }) => manages && name === role))
  return first ? [first, ...held.filter((one) => one !== first)] : held
}
