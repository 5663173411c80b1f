import { useState } from 'react'

import { OrderedDateFields } from '#renderer/kit/fields/OrderedDateFields.tsx'
import { SelectField } from '#renderer/kit/fields/SelectField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { LineKind, SaidLine } from '#renderer/model/kinds/reportingLine.ts'
import { linesWith } from '#renderer/model/organisation/ownLines.ts'
import { lineSaidOf } from '#renderer/model/organisation/saidLines.ts'
import { given } from '#shared/given.ts'

import { nameIn } from '../operatingModel.ts'
import { useOperating } from '../operatingParts.ts'
import { LINE_WORD } from '../readerParts/lineWords.ts'
import { Refused } from '../readerParts/Refused.tsx'

/** Says in a choice of roles that a line follows how the units nest: no role can have this id. */
const NESTING = '\0nesting'

interface LinesEditorProps {
  /** The role whose line it is. */
  readonly roleId: string
  readonly kind: LineKind
  /** What the role, or its slot, says itself. */
  readonly said: readonly SaidLine[]
  /** What the role says, while the line of a slot is written. */
  readonly inherited?: readonly SaidLine[] | undefined
  /** Answers why the lines may not become so. */
  readonly onChange: (lines: readonly SaidLine[]) => string | undefined
}

/** Says whom the holders of a role report to, by one kind of line. */
export function LinesEditor({ roleId, kind, said, inherited, onChange }: LinesEditorProps) {
  const { t } = useStrings()
  const { roles } = useOperating().model
  const line = lineSaidOf(kind, { reportsTo: said })
  const [asked, setAsked] = useState<{
    readonly of: SaidLine | undefined
    readonly refused?: string | undefined
  }>()
  // Undo or somebody else may have changed the line since.
  const refused = asked?.of === line ? asked?.refused : undefined
  const label = `${t('operating.reportsTo')} (${t(LINE_WORD[kind])})`

  const say = (next: SaidLine | undefined) =>
    setAsked({ of: line, refused: onChange(linesWith(said, kind, next)) })
  function choose(target: string) {
    if (target === '') return say(undefined)
    if (target === NESTING) return say({ kind })
    const { within, ...kept } = line ?? { kind }
    // In its own unit a role would report to itself.
    say({ ...kept, role: target, ...(within && target !== roleId && { within }) })
  }

  const asRole = inherited && lineSaidOf(kind, { reportsTo: inherited })?.role
  const nothing = inherited
    ? asRole === undefined
      ? t('operating.reportsToAsRole')
      : t('operating.reportsToAsRoleIs', { target: nameIn(roles, asRole) })
    : t('operating.reportsToNone')
  return (
    <div className="operating-editor" role="group" aria-label={`${nameIn(roles, roleId)}: ${label}`}>
      <SelectField
        label={label}
        value={line ? (line.role ?? NESTING) : ''}
        options={[
          { value: '', label: nothing },
          ...(inherited ? [{ value: NESTING, label: t('operating.reportsToNesting') }] : []),
          ...roles.map(({ id, name }) => ({ value: id, label: name })),
        ]}
        onChange={choose}
      />
      {line?.role !== undefined && (
        <>
          <SelectField
            label={t('operating.lineWhere')}
            value={line.within ? 'within' : 'up'}
            options={[
              { value: 'up', label: t('operating.lineUp') },
              ...(line.role === roleId ? [] : [{ value: 'within', label: t('operating.lineWithin') }]),
            ]}
            onChange={(where) => {
              const { within: _before, ...kept } = line
              say({ ...kept, ...(where === 'within' && { within: true }) })
            }}
          />
          <OrderedDateFields
            keys={['from', 'until']}
            values={given({ from: line.from, until: line.until })}
            label={(day) => t(DAY_WORD[day])}
            accepts={(days) => !days?.from || !days.until || days.from <= days.until}
            refusal={t('command.datesOutOfOrder')}
            onChange={(days) => {
              const { from: _from, until: _until, ...kept } = line
              say({ ...kept, ...days })
            }}
          />
        </>
      )}
      <Refused why={refused} />
    </div>
  )
}

const DAY_WORD = { from: 'operating.lineFrom', until: 'operating.lineUntil' } as const
