import { CERTAINTIES, RACI_LETTERS } from '#shared/vocabulary.ts'

import { type Certainty } from '../kinds/certainty.ts'
import type { Responsibility } from '../kinds/responsibility.ts'
import { type Duty, type Raci, type Role } from '../kinds/role.ts'
import { isText } from '../lists/plainData.ts'
import { same } from '../lists/sameData.ts'

/** What is said of a duty beside its letter: absent leaves it as it was, null clears it. */
export interface SaidOfDuty {
  readonly alsoResponsible?: boolean | null | undefined
  readonly certainty?: Certainty | null | undefined
  readonly source?: string | null | undefined
}

/** The letter that a further press gives: the first after none, none after the last. */
export function nextRaci(letter?: Raci): Raci | undefined {
  return RACI_LETTERS[letter === undefined ? 0 : RACI_LETTERS.indexOf(letter) + 1]
}

export function raciSaid({ raci, alsoResponsible }: Duty): Raci | 'A/R' {
  return raci === 'A' && alsoResponsible ? 'A/R' : raci
}

export function isResponsible(duty: Duty): boolean {
  return duty.raci === 'R' || raciSaid(duty) === 'A/R'
}

export function dutyOf({ duties }: Pick<Role, 'duties'>, responsibility: string): Duty | undefined {
  return duties.find((duty) => duty.responsibility === responsibility)
}

export function raciOf(role: Pick<Role, 'duties'>, responsibility: string): Raci | undefined {
  return dutyOf(role, responsibility)?.raci
}

export function accountableFor(roles: readonly Role[], responsibility: string): Role[] {
  return roles.filter((role) => raciOf(role, responsibility) === 'A')
}

export function responsibleFor(roles: readonly Role[], responsibility: string): Role[] {
  return roles.filter((role) => {
    const duty = dutyOf(role, responsibility)
    return duty !== undefined && isResponsible(duty)
  })
}

/** The responsibilities for which nobody is accountable, or more than one role is. */
export function accountabilityGaps(
  responsibilities: readonly Responsibility[],
  roles: readonly Role[],
): { readonly responsibility: Responsibility; readonly accountable: readonly Role[] }[] {
  return responsibilities
    .map((responsibility) => ({ responsibility, accountable: accountableFor(roles, responsibility.id) }))
    .filter(({ accountable }) => accountable.length !== 1)
}

/** The duty without what means nothing beside its letter; the very same one when there is no such thing. */
export function settledDuty(duty: Duty): Duty {
  const { responsibility, raci, alsoResponsible, certainty, source } = duty
  const settled: Duty = {
    responsibility,
    raci,
    ...(raci === 'A' && alsoResponsible === true && { alsoResponsible }),
    ...(certainty && CERTAINTIES.includes(certainty) && { certainty }),
    ...(isText(source) && source.trim() !== '' && { source }),
  }
  return same(duty, settled) ? duty : settled
}

export function sameDuty(one?: Duty, other?: Duty): boolean {
  return same(one && settledDuty(one), other && settledDuty(other))
}

/** How certain a letter is says nothing of another letter, so it goes when the letter changes. */
function dutyWith(held: Duty | undefined, responsibility: string, raci: Raci, said: SaidOfDuty = {}): Duty {
  const heldCertainty = held?.raci === raci ? held.certainty : undefined
  const certainty = said.certainty === undefined ? heldCertainty : said.certainty
  const alsoResponsible = said.alsoResponsible === undefined ? held?.alsoResponsible : said.alsoResponsible
  const source = said.source === undefined ? held?.source : said.source
  return settledDuty({
    responsibility,
    raci,
    ...(alsoResponsible && { alsoResponsible }),
    ...(certainty && { certainty }),
    ...(source && { source }),
  })
}

/** The duties with this letter in a responsibility, or without a part in it. */
export function dutiesWith(
  duties: readonly Duty[],
  responsibility: string,
  raci: Raci | undefined,
  said?: SaidOfDuty,
): Duty[] {
  if (raci === undefined) return duties.filter((duty) => duty.responsibility !== responsibility)
  const at = duties.findIndex((duty) => duty.responsibility === responsibility)
  const duty = dutyWith(duties[at], responsibility, raci, said)
  return at < 0 ? [...duties, duty] : duties.with(at, duty)
}

/** The said duties and no others; what they leave unsaid stays as the role has it. */
export function dutiesReplaced(
  duties: readonly Duty[],
  said: readonly (Pick<Duty, 'responsibility' | 'raci'> & SaidOfDuty)[],
): Duty[] {
  return said.map(({ responsibility, raci, ...rest }) =>
    dutyWith(dutyOf({ duties }, responsibility), responsibility, raci, rest),
  )
}

/** By the groups that they name, in the order met; those without a group come last, under the empty name. */
export function responsibilityGroups(
  responsibilities: readonly Responsibility[],
): { readonly group: string; readonly responsibilities: readonly Responsibility[] }[] {
  const nameOf = ({ group = '' }: Responsibility) => group.trim()
  const named = new Set(responsibilities.map(nameOf).filter((name) => name !== ''))
  return [...named, '']
    .map((group) => ({
      group,
      responsibilities: responsibilities.filter((each) => nameOf(each) === group),
    }))
    .filter((group) => group.responsibilities.length > 0)
}
