/*
 * Shows one responsibility: its group, its place within that group, its description and the roles
 * that have a part in it. Edits to the group and description are written by record id and field
 * name. The roles are not stored with the responsibility, so the last section gathers them from
 * the duties of each role.
 */
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import { PropertyRow } from '#renderer/kit/propertyRows/PropertyRow.tsx'
import { PropertyRows } from '#renderer/kit/propertyRows/PropertyRows.tsx'
import type { Responsibility } from '#renderer/model/kinds/responsibility.ts'
import { dutyOf } from '#renderer/model/organisation/duties.ts'
import { inOwnOrder } from '#renderer/model/organisation/ownOrder.ts'
import { DescriptionPress } from '#renderer/records/documents/DescriptionPress.tsx'

import { editText, groupOf } from '../edits/fieldEdits.ts'
import { moveResponsibility } from '../edits/ordering.ts'
import { letterCounts } from '../matrix/dutyWords.ts'
import { useOperating } from '../operatingParts.ts'
import { DutyLine } from '../readerParts/DutyLine.tsx'
import { SourceWord } from '../readerParts/SourceWord.tsx'
import { OrderRow } from '../readers/OrderRow.tsx'
import { GroupInput } from './GroupInput.tsx'

export function ResponsibilityReader({ responsibility }: { readonly responsibility: Responsibility }) {
  const { t } = useStrings()
  const { model, readOnly, write } = useOperating()
  const { id, description = '', basedOn } = responsibility
  const group = groupOf(responsibility)
  // Only rows of the same group count as neighbours, and rows without a group form one of their
  // own. The place below is found by object, so the responsibility must be the one from this
  // model; a copy would not be found and would show as place 0.
  const mates = inOwnOrder(model.responsibilities).filter((each) => groupOf(each) === group)
  // The group is trimmed before it is written. " Finance " thus joins "Finance" instead of
  // starting a second group that looks the same, and blanks alone leave an empty group. The
  // description is written just as it comes.
  return (
    <>
      <PropertyRows readOnly={readOnly}>
        <PropertyRow
          label={t('operating.groupWord')}
          value={group}
          empty={t('operating.noGroup')}
          edit={(editor) => <GroupInput editor={editor} />}
          onCommit={(text) => write(editText('responsibility', id, 'group', text.trim()))}
        />
        <OrderRow
          place={t('operating.responsibilityOrderAt', {
            place: mates.indexOf(responsibility) + 1,
            count: mates.length,
            group: group || t('operating.noGroup'),
          })}
          move={(step) => moveResponsibility(model, id, step)}
        />
        <SourceWord basedOn={basedOn} />
      </PropertyRows>
      <DescriptionPress
        text={description}
        locked={readOnly}
        addLabel={t('operating.descriptionAdd')}
        onChange={(text) => write(editText('responsibility', id, 'description', text))}
      />
      <WhoHasPart id={id} />
    </>
  )
}

function WhoHasPart({ id }: Pick<Responsibility, 'id'>) {
  const { t } = useStrings()
  const { model, open } = useOperating()
  // Goes through the roles in their own order. A role without a duty for this id gives an empty
  // list, which flatMap removes, so each entry left has both a role and its duty.
  const parts = inOwnOrder(model.roles).flatMap((role) => {
    const duty = dutyOf(role, id)
    return duty ? [{ role, duty }] : []
  })
  // The letter counts are taken from the same entries as the lines below, so the two agree.
  // Pressing a name opens that role by its id.
  return (
    <PanelSection title={t('operating.whoHasPart')} aside={letterCounts(parts.map(({ duty }) => duty))}>
      {parts.length === 0 && <p className="operating-quiet">{t('operating.nobodyHasPart')}</p>}
      <ul className="operating-duties">
        {parts.map(({ role, duty }) => (
          <DutyLine key={role.id} duty={duty}>
            <PanelLink onPress={() => open(role.id)}>{role.name}</PanelLink>
          </DutyLine>
        ))}
      </ul>
    </PanelSection>
  )
}
