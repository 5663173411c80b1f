import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import { WhyNote } from '#renderer/kit/recordPage/WhyNote.tsx'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import { pickedPerson } from '#renderer/model/kinds/personReference.ts'
import { managersOf } from '#renderer/model/organisation/managers.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'

import { managerSaid } from './moving/moveWords.ts'
import { useUnit } from './unitContext.ts'

/** Who manages the unit on the day, the nearest first. */
export function Managers() {
  const { t, language } = useStrings()
  const people = usePersonNames()
  const { managingRight } = useParts().people
  const { unit, here, organisation, day, isLooking, roleName } = useUnit()
  const managers = managersOf(organisation, unit.id, day)
  const words = { t, unit: here.name, role: roleName, people }
  return (
    <PanelSection title={t('unit.managedBy')}>
      {managers.length === 0 && (
        <FieldText>
          {isLooking ? t('unit.managedByNoneOn', { day: formatDay(day, language) }) : t('unit.managedByNone')}
        </FieldText>
      )}
      <ul>
        {managers.map((manager) => (
          <li key={manager.assignment.id}>
            {managerSaid(manager, words)}
            {people.isMe(pickedPerson(manager.person)) && ` · ${t('unit.you')}`}
          </li>
        ))}
      </ul>
      <WhyNote label={t('unit.managedByWhy')}>
        {t(managingRight ? 'unit.managedByNoteGranted' : 'unit.managedByNote')}
      </WhyNote>
    </PanelSection>
  )
}
