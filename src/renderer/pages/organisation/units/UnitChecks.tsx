import { useMemo } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import type { Finding } from '#renderer/model/checks/finding.ts'
import { groupByCheck } from '#renderer/model/checks/groupByCheck.ts'
import { findingSentence } from '#renderer/model/findings/findingWords.ts'
import { findingsOfOrganisation, readTogether } from '#renderer/model/findings/organisationFindings.ts'
import { personOf, runningIn } from '#renderer/model/kinds/holders.ts'
import { pickedPerson } from '#renderer/model/kinds/personReference.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import { FindingsList } from '#renderer/records/findings/FindingsList.tsx'
import { useFindingMarks } from '#renderer/records/findings/useFindingMarks.tsx'
import { useScopeNames } from '#renderer/records/scopeFields/useScopeNames.ts'
import { useScopeUp } from '#renderer/shell/frame/usePlace.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'

import { useUnit } from './unitContext.ts'

/** What the checks find about the unit and whoever holds a role in it. */
export function UnitChecks() {
  const { t, language } = useStrings()
  const scope = useScopeUp()
  const people = usePersonNames()
  const { unit, organisation, mayStaff, assign } = useUnit()
  const nameOfScope = useScopeNames()
  const findings = useFindings()
  const sentence = (finding: Finding) =>
    findingSentence(finding, t, language, nameOfScope, (id) => people.text(pickedPerson(id)))
  const remember = `unit\0${scope}\0${unit.id}`
  const { shown, more, accepted } = useFindingMarks(findings, {
    checkedOf: (finding) => ({ finding }),
    sentence,
    remember,
  })
  if (findings.length === 0) return null

  const assigns = ({ key, fields: [roleId] = [] }: Finding) =>
    key === 'check.roleVacant' && roleId !== undefined && mayStaff(roleId)
      ? () => assign({ mode: 'new', roleId })
      : undefined
  const ends = ({ key, fields: [assignmentId = ''] = [] }: Finding) => {
    const assignment = recordsById(organisation.assignments).get(assignmentId)
    return key === 'check.assignmentEnded' && assignment && mayStaff(assignment.roleId, assignment.id)
      ? () => assign({ mode: 'edit', assignment })
      : undefined
  }
  return (
    <PanelSection title={t('unit.checks')}>
      <FindingsList
        groups={groupByCheck(shown, ({ key }) => key)}
        keyOf={({ key, scope: at, id, person, fields = [] }) => [key, at, id, person, ...fields].join('|')}
        sentence={sentence}
        actions={{ assign: assigns, endAssignment: ends }}
        more={more}
        accepted={accepted}
        remember={remember}
      />
    </PanelSection>
  )
}

function useFindings(): readonly Finding[] {
  const { canonical } = usePersonNames()
  const { unit, here, organisation, day } = useUnit()
  const unitId = unit.id
  return useMemo(() => {
    const holders = new Set(
      runningIn(organisation.assignments, unitId, day).map((held) => canonical(personOf(held))),
    )
    const isAbout = ({ key, id, person, fields = [] }: Finding) => {
      if (person !== undefined) return holders.has(canonical(person))
      return id === unitId || (key === 'check.unitNotServing' && fields[0] === unitId)
    }
    return readTogether(findingsOfOrganisation(here.at, day, canonical).filter(isAbout))
  }, [here, organisation, unitId, day, canonical])
}
