import { Tick } from '#renderer/kit/fields/Tick.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { onOff } from '#renderer/kit/list/filterChoices.ts'
import { InspectorSection } from '#renderer/kit/propertyRows/InspectorSection.tsx'
import { PropertyRow } from '#renderer/kit/propertyRows/PropertyRow.tsx'
import { PropertyRows } from '#renderer/kit/propertyRows/PropertyRows.tsx'
import type { Role } from '#renderer/model/kinds/role.ts'
import type { UnitType } from '#renderer/model/kinds/unitType.ts'

import { type DatedKind, setDay, setSuccessors } from '../edits/fieldEdits.ts'
import { LIST_OF } from '../operatingModel.ts'
import { useOperating } from '../operatingParts.ts'

const DAYS = [
  { field: 'from', label: 'operating.from' },
  { field: 'until', label: 'operating.until' },
] as const

interface OverTimeProps {
  readonly kind: DatedKind
  readonly record: Role | UnitType
}

/** From when to when a record holds, and what follows it. */
export function OverTime({ kind, record }: OverTimeProps) {
  const { t } = useStrings()
  const { model, readOnly, write } = useOperating()
  const { id, successors = [] } = record
  const others = model[LIST_OF[kind]].filter((each) => each.id !== id)

  const refusal = (field: 'from' | 'until', day: string) => {
    const { from, until }: Pick<Role, 'from' | 'until'> = { ...record, [field]: day }
    return from && until && until < from ? t('command.datesOutOfOrder') : undefined
  }
  return (
    <>
      <PropertyRows readOnly={readOnly}>
        {DAYS.map(({ field, label }) => (
          <PropertyRow
            key={field}
            label={t(label)}
            edit="date"
            value={record[field] ?? ''}
            empty={t('operating.noDay')}
            check={(day) => refusal(field, day)}
            onCommit={(day) => write(setDay(kind, id, field, day))}
          />
        ))}
      </PropertyRows>
      {others.length > 0 && (
        <InspectorSection title={t('operating.successorsCount', { count: successors.length })}>
          {others.map((other) => (
            <Tick
              key={other.id}
              label={other.name}
              checked={successors.includes(other.id)}
              disabled={readOnly}
              onChange={(isOn) => write(setSuccessors(kind, id, onOff(successors, other.id, isOn)))}
            />
          ))}
        </InspectorSection>
      )}
      <p className="operating-hint">{t('operating.overTimeHint')}</p>
    </>
  )
}
