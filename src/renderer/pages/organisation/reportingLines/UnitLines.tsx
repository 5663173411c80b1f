import './reportingLines.css'
import { useState } from 'react'

import { NameLink } from '#renderer/kit/buttons/NameLink.tsx'
import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { PickToAdd } from '#renderer/kit/fields/PickToAdd.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import type { HolderLine, LineKind, UnitLine } from '#renderer/model/kinds/reportingLine.ts'
import { lineRefusalWords, refuseUnitLine } from '#renderer/model/organisation/lineRefusals.ts'
import { unitLinesWith, unitLinesWithout } from '#renderer/model/organisation/ownLines.ts'
import {
  everyLineOn,
  type ReportingLine,
  reportingLinesOn,
} from '#renderer/model/organisation/reportingLines.ts'
import { slotsOf } from '#renderer/model/organisation/slots.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'
import type { Translate } from '#shared/words/interpolate.ts'
import type { Language } from '#shared/words/languages.ts'

import { useUnit } from '../units/unitContext.ts'
import { LineSample } from './LineSample.tsx'
import { useLineWords } from './lineSentence.ts'
import { LineTargetForm } from './LineTargetForm.tsx'
import { OverrideMark } from './OverrideMark.tsx'

const SOURCE = {
  type: 'unit.lineFromType',
  role: 'unit.lineFromRole',
  unit: 'unit.lineOwn',
  person: 'unit.lineOwn',
} as const satisfies { readonly [source in ReportingLine['source']]: string }

/** To whom each role of the unit reports on the day, and who reports to it. */
export function UnitLines() {
  const { t, language } = useStrings()
  const { unit, here, organisation, type, day, editable, update, roleName } = useUnit()
  const [asked, ask] = useState<{ readonly roleId: string; readonly kind?: LineKind }>()
  const [refused, setRefused] = useState<string>()
  const sentence = useLineWords(organisation, day)
  const lines = reportingLinesOn(organisation, day).filter(({ unitId }) => unitId === unit.id)

  const open = (next?: typeof asked) => {
    ask(next)
    setRefused(undefined)
  }
  const write = (next: readonly UnitLine[]) => {
    const landed = update({ reportingLines: next.length > 0 ? next : undefined })
    if (landed !== undefined) open()
  }
  const say = (line: UnitLine) => {
    const refusal = refuseUnitLine(organisation, unit.id, line, day)
    if (refusal) setRefused(lineRefusalWords(refusal, organisation, t, language))
    else write(unitLinesWith(unit.reportingLines, line))
  }
  const isSolid = new Set(lines.flatMap(({ kind, roleId }) => (kind === 'solid' ? [roleId] : [])))
  const free = [...new Set(slotsOf(unit, type).map(({ role }) => role))].filter((id) => !isSolid.has(id))
  return (
    <PanelSection title={t('unit.lines')}>
      {lines.length === 0 && <FieldText>{t('unit.linesNone')}</FieldText>}
      <ul className="reporting-lines">
        {lines.map((line) => (
          <li key={`${line.roleId} ${line.kind}`}>
            <LineSample kind={line.kind} />
            <div>
              {sentence(line)} <small>{sourceWords(line, t, language)}</small>{' '}
              {line.override && <OverrideMark />}
              {editable && (
                <LineActs
                  line={line}
                  onOverride={() => open({ roleId: line.roleId, kind: line.kind })}
                  onNesting={() => say({ role: line.roleId, kind: 'solid' })}
                  onModel={() => write(unitLinesWithout(unit.reportingLines, line.roleId, line.kind))}
                />
              )}
            </div>
          </li>
        ))}
      </ul>
      {asked && (
        <LineTargetForm
          key={`${asked.roleId} ${asked.kind ?? ''}`}
          here={here}
          day={day}
          title={roleName(asked.roleId)}
          kind={asked.kind}
          from={{ unitId: unit.id, roleId: asked.roleId }}
          refused={refused}
          onSave={(line: HolderLine) => say({ role: asked.roleId, ...line })}
          onCancel={() => open()}
        />
      )}
      {!asked && refused && (
        <p role="alert" className="unit-warn" data-tone="bad">
          {refused}
        </p>
      )}
      {editable && !asked && free.length > 0 && (
        <PickToAdd
          label={t('unit.lineAdd')}
          field={t('unit.findRole')}
          nothing={t('unit.noRole')}
          options={free.map((id) => ({ id, label: roleName(id) }))}
          onPick={(roleId) => open({ roleId })}
        />
      )}
      <ReportedToBy />
    </PanelSection>
  )
}

const NO_DAY = '…'

function sourceWords({ source, from, until }: ReportingLine, t: Translate, language: Language): string {
  const said = t(SOURCE[source])
  if (from === undefined && until === undefined) return said
  const shown = (day?: string) => (day === undefined ? NO_DAY : formatDay(day, language))
  return `${said} · ${t('unit.lineDays', { from: shown(from), until: shown(until) })}`
}

interface LineActsProps {
  readonly line: ReportingLine
  readonly onOverride: () => void
  readonly onNesting: () => void
  readonly onModel: () => void
}

function LineActs({ line: { kind, state, source }, onOverride, onNesting, onModel }: LineActsProps) {
  const { t } = useStrings()
  return (
    <span className="reporting-lines__acts">
      <NameLink name={t('unit.lineOverride')} onPress={onOverride} />
      {kind === 'solid' && state !== 'nesting' && (
        <NameLink name={t('unit.lineByNesting')} onPress={onNesting} />
      )}
      {source === 'unit' && <NameLink name={t('unit.lineUseType')} onPress={onModel} />}
    </span>
  )
}

/** The lines of other units that lead here. */
function ReportedToBy() {
  const { t } = useStrings()
  const people = usePersonNames()
  const { unit, here, organisation, day, roleName } = useUnit()
  const lines = everyLineOn(organisation, day).flatMap((line) =>
    line.state === 'lands' && line.to.unitId === unit.id && line.unitId !== unit.id ? [line] : [],
  )
  if (lines.length === 0) return null

  const said = ({ roleId, unitId, to, assignmentId = '' }: (typeof lines)[number]) => {
    const values = { role: roleName(roleId), unit: here.name(unitId), target: roleName(to.roleId) }
    const holder = recordsById(organisation.assignments).get(assignmentId)
    return holder
      ? t('unit.reportedToByHolder', { ...values, person: people.text(holder.person) })
      : t('unit.reportedToByLine', values)
  }
  return (
    <>
      <h4 className="unit-subheading">{t('unit.reportedToBy')}</h4>
      <ul className="reporting-lines">
        {lines.map((line) => (
          <li key={`${line.unitId} ${line.roleId} ${line.kind} ${line.assignmentId ?? ''}`}>
            <LineSample kind={line.kind} />
            <div>
              {said(line)} {line.override && <OverrideMark />}
            </div>
          </li>
        ))}
      </ul>
    </>
  )
}
