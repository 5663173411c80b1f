import { formatDay } from '#renderer/model/days/dayWords.ts'
import { pickedPerson } from '#renderer/model/kinds/personReference.ts'
import type { Manager } from '#renderer/model/organisation/managers.ts'
import type { UnitMoveRefusal } from '#renderer/model/organisation/unitMove.ts'
import type { PersonNames } from '#renderer/model/people/personNames.ts'
import { transitionLabel } from '#renderer/model/plans/planStatus.ts'
import type { LandedInScopes } from '#renderer/model/repositories/landInScopes.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import type { Language } from '#shared/words/languages.ts'

/** Why nothing, or only a part, was written; nothing where all is as the person wanted it. */
export function movedText(answer: LandedInScopes, t: Translate): string | undefined {
  if (answer.ok || answer.reason === 'unchanged') return undefined
  if (answer.reason === 'partial') return t('move.refusedPartly')
  const isReadOnly = answer.reason === 'shell.scopeReadOnly' || answer.reason === 'readOnly'
  return t(isReadOnly ? 'move.refusedReadOnly' : 'move.refused')
}

interface MoveWords {
  readonly t: Translate
  readonly language: Language
  /** The name of a unit. */
  name(unitId: string): string
}

/** Why units cannot go under a parent, or to the top. */
export function refusalText(
  refusal: UnitMoveRefusal,
  parentId: string | undefined,
  { t, language, name }: MoveWords,
): string {
  switch (refusal.reason) {
    case 'itself':
      return t('unitMove.refusedItself')
    case 'loop':
      return parentId === undefined
        ? t('unitMove.refusedOther')
        : t('unitMove.refusedLoop', {
            parent: name(parentId),
            unit: name(refusal.unitId),
            day: formatDay(refusal.day, language),
          })
    case 'planned':
      return t('unitMove.refusedPlanned', {
        unit: name(refusal.unitId),
        plan: transitionLabel(refusal.plan),
        day: formatDay(refusal.on, language),
      })
    default:
      return t('unitMove.refusedOther')
  }
}

interface ManagerWords {
  readonly t: Translate
  unit(id: string): string
  role(id: string): string
  readonly people: Pick<PersonNames, 'text'>
}

/** One manager, with the way by which they manage. */
export function managerSaid(
  { person, roleId, unitId, via }: Manager,
  { t, unit, role, people }: ManagerWords,
): string {
  const said = t('unit.managedByLine', {
    person: people.text(pickedPerson(person)),
    role: role(roleId),
    unit: unit(unitId),
  })
  if (via === 'nesting') return said
  return `${said} · ${t(via === 'line' ? 'unit.byLine' : 'unit.byOverride')}`
}

export function managedByWords(managers: readonly Manager[], words: ManagerWords): string {
  if (managers.length === 0) return words.t('unitMove.managedNobody')
  return managers.map((manager) => managerSaid(manager, words)).join('; ')
}
