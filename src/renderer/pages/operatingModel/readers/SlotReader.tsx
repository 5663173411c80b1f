/*
 * Shows one slot of a unit type and lets its reporting lines be changed. The solid and the dotted
 * line share one piece of state for the open editor, so opening one closes the other. Each change
 * passes through say to saySlotLines, which asks for a refusal first and writes only when there is
 * none. The reason for a refusal comes back as a plain return value: the press that goes back to
 * the role keeps it here, while an editor gets it as the answer of its onChange.
 */
import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import { PropertyRows } from '#renderer/kit/propertyRows/PropertyRows.tsx'
import type { LineKind, SaidLine } from '#renderer/model/kinds/reportingLine.ts'
import type { UnitType } from '#renderer/model/kinds/unitType.ts'
import { linesWith } from '#renderer/model/organisation/ownLines.ts'
import { lineSaidOf, linesSaid } from '#renderer/model/organisation/saidLines.ts'
import { plural } from '#shared/words/translate.ts'

import { useOperating } from '../operatingParts.ts'
import { slotReading } from '../readerParts/lineWords.ts'
import { Refused } from '../readerParts/Refused.tsx'
import { HowMany } from './HowMany.tsx'
import { LineChain } from './LineChain.tsx'
import { LineTarget } from './LineRows.tsx'
import { LinesEditor } from './LinesEditor.tsx'
import { ReportedBy } from './ReportedBy.tsx'
import { saySlotLines } from './saySlotLines.ts'

interface SlotReaderProps {
  readonly type: UnitType
  /**
   * An index into type.slots, not an id: the same role may stand in several slots, so the role
   * alone would not tell them apart.
   */
  readonly at: number
}

/** One role as every unit of a type has it. */
export function SlotReader({ type, at }: SlotReaderProps) {
  const { t } = useStrings()
  const operating = useOperating()
  const { facts, model, readOnly } = operating
  // The caller must pass an index that is in range. Past the end this is undefined in spite of the
  // assertion, and the next line throws on slot.role.
  const slot = type.slots[at]!
  // Stays undefined when the model has no role with this id, which is why role is read with a
  // question mark below.
  const role = model.roles.find(({ id }) => id === slot.role)
  const [edited, edit] = useState<LineKind>()
  // Only the press that goes back to the role sets this. A later press that succeeds answers
  // undefined and so clears the old reason.
  const [refused, setRefused] = useState<string>()
  const say = (kind: LineKind, lines: readonly SaidLine[]) =>
    saySlotLines(operating, { type, at, kind }, lines)
  // Holds the lines of both kinds. A change hands on a whole list, not just the line that changed,
  // so whatever is passed to say must carry the lines of the other kind along.
  const said = linesSaid(slot.reportsTo)
  const units = facts.unitsOfType(type.id).length

  // Pressing the kind that is open closes it, and pressing the other kind switches over. In a
  // read-only model this gives false, which React renders as nothing.
  const changes = (kind: LineKind, label: string) =>
    !readOnly && (
      <Button
        variant="quiet"
        size="small"
        aria-expanded={edited === kind}
        onClick={() => edit(edited === kind ? undefined : kind)}
      >
        {label}
      </Button>
    )
  const editor = (kind: LineKind) =>
    edited === kind && (
      <LinesEditor
        roleId={slot.role}
        kind={kind}
        said={said}
        inherited={linesSaid(role?.reportsTo)}
        onChange={(lines) => say(kind, lines)}
      />
    )
  return (
    <>
      <PropertyRows readOnly={readOnly}>
        <HowMany type={type} at={at} />
      </PropertyRows>
      <p className="operating-quiet">
        {plural(t, { one: 'operating.appliesToOne', other: 'operating.appliesTo' }, units)}
      </p>
      <PanelSection title={t('operating.whoManager')}>
        <p className="operating-answer">
          <LineTarget line={slotReading(slot, role, 'solid').line} kind="solid" />
        </p>
        <div className="operating-presses">
          {changes('solid', t('operating.changeLineFor', { type: type.name }))}
          {!readOnly && lineSaidOf('solid', slot) && (
            <Button
              variant="quiet"
              size="small"
              onClick={() => setRefused(say('solid', linesWith(said, 'solid')))}
            >
              {t('operating.backToRole')}
            </Button>
          )}
        </div>
        <Refused why={refused} />
        {editor('solid')}
      </PanelSection>
      <LineChain type={type} slot={slot} />
      <PanelSection title={t('operating.functionalLine')} aside={changes('dotted', t('operating.change'))}>
        <LineTarget line={slotReading(slot, role, 'dotted').line} kind="dotted" />
        {editor('dotted')}
      </PanelSection>
      <ReportedBy roleId={slot.role} />
    </>
  )
}
