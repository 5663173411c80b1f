import '../reportingLines/reportingLines.css'
import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import { personOf } from '#renderer/model/kinds/holders.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import type { HolderLine } from '#renderer/model/kinds/reportingLine.ts'
import { lineRefusalWords, refusePersonLines } from '#renderer/model/organisation/lineRefusals.ts'
import { managersOfHolder } from '#renderer/model/organisation/managers.ts'
import { personLinesWith } from '#renderer/model/organisation/ownLines.ts'
import {
  linesOfHolder,
  type ReportingLine,
  reportingLinesOn,
} from '#renderer/model/organisation/reportingLines.ts'
import { isExceptionPlacement } from '#renderer/model/organisation/slots.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'

import { LineSample } from '../reportingLines/LineSample.tsx'
import { useLineWords } from '../reportingLines/lineSentence.ts'
import { LineTargetForm } from '../reportingLines/LineTargetForm.tsx'
import { OverrideMark } from '../reportingLines/OverrideMark.tsx'
import { managerSaid } from '../units/moving/moveWords.ts'
import type { Held } from './AssignmentInspector.tsx'

const SOURCE = {
  role: 'holder.sourceRole',
  type: 'holder.sourceType',
  unit: 'holder.sourceUnit',
  person: 'holder.sourcePerson',
} as const satisfies { readonly [source in ReportingLine['source']]: string }

const managesByLine = ({ kind, state }: ReportingLine) => kind === 'solid' && state !== 'nesting'

interface HolderLinesProps extends Held {
  readonly mayWrite: boolean
}

/** To whom somebody reports, by the model or by lines of their own. */
export function HolderLines({ here, held, day, mayWrite }: HolderLinesProps) {
  const { t, language } = useStrings()
  const people = usePersonNames()
  const { dispatch } = useScopeSession()
  const [isEditing, setEditing] = useState(false)
  const [refused, setRefused] = useState<string>()
  const { organisation } = here.at
  const sentence = useLineWords(organisation, day)
  const { id, unitId, roleId, reportsTo = [] } = held
  const lines = linesOfHolder(organisation, held, day)
  const place = { role: recordsById(organisation.roles).get(roleId)?.name ?? roleId, unit: here.name(unitId) }

  const edit = (next: boolean) => {
    setEditing(next)
    setRefused(undefined)
  }
  const write = (next: readonly HolderLine[]) => {
    const patch = { reportsTo: next.length > 0 ? next : undefined }
    if (dispatch({ type: 'assignment.update', id, patch }) !== undefined) edit(false)
  }
  const save = (line: HolderLine) => {
    const next = personLinesWith(reportsTo, line)
    const refusal = refusePersonLines(organisation, held, next, day)
    if (refusal) setRefused(lineRefusalWords(refusal, organisation, t, language))
    else write(next)
  }
  return (
    <>
      <PanelSection title={t('holder.reportsTo')}>
        {isExceptionPlacement(organisation, held) && (
          <p className="reporting-override">{t('unit.exceptionPlacement', place)}</p>
        )}
        {!lines.some(managesByLine) && <p>{t('holder.byNesting')}</p>}
        <ul className="reporting-lines">
          {lines.map((line) => (
            <li key={line.kind}>
              <LineSample kind={line.kind} />
              <div>
                {sentence(line)} <small>{t(SOURCE[line.source])}</small> {line.override && <OverrideMark />}
              </div>
            </li>
          ))}
        </ul>
        {reportsTo.length > 0 && <ByModel here={here} held={held} day={day} />}
        {mayWrite && !isEditing && (
          <>
            <Button variant="quiet" size="small" onClick={() => edit(true)}>
              {t('holder.override')}
            </Button>
            {reportsTo.length > 0 && (
              <Button variant="quiet" size="small" onClick={() => write([])}>
                {t('holder.useModel')}
              </Button>
            )}
          </>
        )}
        {isEditing && (
          <LineTargetForm
            here={here}
            day={day}
            title={t('holder.overrideTitle', { person: people.text(held.person) })}
            from={{ unitId, roleId }}
            leavePerson={personOf(held)}
            refused={refused}
            onSave={save}
            onCancel={() => edit(false)}
          />
        )}
      </PanelSection>
      <ManagedBy here={here} held={held} day={day} />
    </>
  )
}

/** What would hold without lines of their own. */
function ByModel({ here, held, day }: Held) {
  const { t } = useStrings()
  const { organisation } = here.at
  const sentence = useLineWords(organisation, day)
  const lines = reportingLinesOn(organisation, day).filter(
    ({ unitId, roleId }) => unitId === held.unitId && roleId === held.roleId,
  )
  const words = [
    ...(lines.some(({ kind }) => kind === 'solid') ? [] : [t('holder.modelNesting')]),
    ...lines.map(sentence),
  ]
  return <FieldText>{t('holder.model', { lines: words.join('; ') })}</FieldText>
}

function ManagedBy({ here, held, day }: Held) {
  const { t } = useStrings()
  const people = usePersonNames()
  const { organisation } = here.at
  const role = (id: string) => recordsById(organisation.roles).get(id)?.name ?? id
  const managers = managersOfHolder(organisation, held, day)
  return (
    <PanelSection title={t('holder.managedBy')}>
      {managers.length === 0 && <FieldText>{t('holder.managedByNone')}</FieldText>}
      <ul>
        {managers.map((manager) => (
          <li key={manager.assignment.id}>{managerSaid(manager, { t, unit: here.name, role, people })}</li>
        ))}
      </ul>
    </PanelSection>
  )
}
