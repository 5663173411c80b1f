/*
 * Lists the slots of a unit type as presses and offers the roles that have none there yet. A press
 * answers with the index of the slot through onOpenSlot, since a role id could stand for several
 * slots. Choosing a role from the menu writes the type with that slot added; nothing is kept here,
 * so the list follows the type it is given.
 */
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import { MenuButton } from '#renderer/kit/surfaces/MenuButton.tsx'
import type { Slot } from '#renderer/model/kinds/reportingLine.ts'
import type { UnitType } from '#renderer/model/kinds/unitType.ts'

import { addSlot } from '../edits/slotEdits.ts'
import { useOperating } from '../operatingParts.ts'
import { howManyWords } from '../readerParts/howManyWords.ts'
import { lineWords, slotReading } from '../readerParts/lineWords.ts'

interface TypeSlotsProps {
  readonly type: UnitType
  readonly onOpenSlot: (at: number) => void
}

/** The roles that every unit of a type has places for. */
export function TypeSlots({ type, onOpenSlot }: TypeSlotsProps) {
  const { t } = useStrings()
  const { model, readOnly, write } = useOperating()
  const { slots } = type
  // Compares by role id, so a role that already has a slot is not offered again. With roles A, B
  // and C and slots for A, A and B, the menu holds C alone; with nothing left over, the menu is
  // not drawn.
  const others = model.roles.filter(({ id }) => !slots.some(({ role }) => role === id))
  return (
    <PanelSection title={t('operating.slots')}>
      {slots.length === 0 && <p className="operating-quiet">{t('operating.noSlots')}</p>}
      <ul className="operating-slots">
        {slots.map((slot, at) => (
          // A role may stand in several slots.
          // oxlint-disable-next-line react/no-array-index-key
          <li key={`${at} ${slot.role}`}>
            <SlotPress slot={slot} onOpen={() => onOpenSlot(at)} />
          </li>
        ))}
      </ul>
      {!readOnly && others.length > 0 && (
        <MenuButton
          variant="quiet"
          size="small"
          label={`+ ${t('operating.addSlot')}`}
          menuLabel={t('operating.addSlot')}
          items={others.map(({ id, name }) => ({ label: name, onSelect: () => write(addSlot(type, id)) }))}
        />
      )}
    </PanelSection>
  )
}

function SlotPress({ slot, onOpen }: { readonly slot: Slot; readonly onOpen: () => void }) {
  const { t } = useStrings()
  const { roles } = useOperating().model
  // A slot may name a role that the model does not hold. The press then shows the bare id in place
  // of a name.
  const role = roles.find(({ id }) => id === slot.role)
  const { line, own } = slotReading(slot, role, 'solid')
  const said = lineWords(line, roles, t)
  // For a slot without a line of its own the data-exception attribute gets undefined, so React
  // leaves it out. A plain false would be written as the text "false" and would still match a
  // style that asks only whether the attribute is there.
  return (
    <button type="button" className="operating-slot" onClick={onOpen}>
      <strong>{role?.name ?? slot.role}</strong>
      <small>{howManyWords(slot, t)}</small>
      <small data-exception={own || undefined}>
        {own ? t('operating.ownLineHere', { line: said }) : said}
      </small>
    </button>
  )
}
