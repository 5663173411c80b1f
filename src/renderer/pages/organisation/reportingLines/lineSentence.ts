import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { holdersAt } from '#renderer/model/kinds/holders.ts'
import type { Organisation } from '#renderer/model/kinds/organisation.ts'
import { pickedPerson } from '#renderer/model/kinds/personReference.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import type { ReportingLine } from '#renderer/model/organisation/reportingLines.ts'
import type { PersonNames } from '#renderer/model/people/personNames.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'
import type { Translate } from '#shared/words/interpolate.ts'

interface LineWords {
  readonly organisation: Organisation
  readonly day: string
  readonly people: Pick<PersonNames, 'text'>
  readonly t: Translate
}

/** Says of a reporting line where it leads on the day. */
function lineWords(line: ReportingLine, { organisation, day, people, t }: LineWords): string {
  const { assignments, roles, units } = organisation
  const roleName = (id: string) => recordsById(roles).get(id)?.name ?? id
  const role = roleName(line.roleId)
  const target = roleName(line.reportsTo ?? '')
  if (line.state === 'nesting') return t('unit.lineNesting', { role })
  if (line.state === 'dangling') return t('unit.lineDangling', { role, target })
  if (line.state === 'ambiguous') {
    return t('unit.lineAmbiguous', { role, target, count: line.candidates.length })
  }

  const { unitId, person: id } = line.to
  const isHere = unitId === line.unitId
  const unit = recordsById(units).get(unitId)?.name ?? unitId
  const isHeld = holdersAt(assignments, line.to, day).length > 0
  if (id === undefined) {
    const said = t(isHere ? 'unit.lineToHere' : 'unit.lineTo', { role, target, unit })
    return isHeld ? said : `${said} (${t('unit.lineVacant')})`
  }
  const person = people.text(pickedPerson(id))
  const said = t(isHere ? 'unit.lineToPersonHere' : 'unit.lineToPerson', { role, target, unit, person })
  return isHeld ? said : `${said} (${t('unit.lineNotHeld', { person })})`
}

export function useLineWords(organisation: Organisation, day: string): (line: ReportingLine) => string {
  const { t } = useStrings()
  const people = usePersonNames()
  return (line) => lineWords(line, { organisation, day, people, t })
}
