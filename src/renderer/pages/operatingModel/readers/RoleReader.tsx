import { Tick } from '#renderer/kit/fields/Tick.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import { InspectorSection } from '#renderer/kit/propertyRows/InspectorSection.tsx'
import { PropertyRow } from '#renderer/kit/propertyRows/PropertyRow.tsx'
import { PropertyRows } from '#renderer/kit/propertyRows/PropertyRows.tsx'
import type { Role } from '#renderer/model/kinds/role.ts'
import { inOwnOrder } from '#renderer/model/organisation/ownOrder.ts'
import { typesHolding } from '#renderer/model/organisation/slots.ts'
import { EndedHolders } from '#renderer/records/peopleMoves/EndedHolders.tsx'
import { plural } from '#shared/words/translate.ts'

import { editText, setManages } from '../edits/fieldEdits.ts'
import { moveRole } from '../edits/ordering.ts'
import { useOperating } from '../operatingParts.ts'
import { OverTime } from '../readerParts/OverTime.tsx'
import { SourceWord } from '../readerParts/SourceWord.tsx'
import { LineRows } from './LineRows.tsx'
import { OrderRow } from './OrderRow.tsx'
import { PurposeText } from './PurposeText.tsx'
import { ReportedBy } from './ReportedBy.tsx'
import { RoleDescription } from './RoleDescription.tsx'
import { RoleDuties } from './RoleDuties.tsx'
import { RolePlaces } from './RolePlaces.tsx'

interface RoleReaderProps {
  readonly role: Role
  readonly part?: string | undefined
}

export function RoleReader({ role, part }: RoleReaderProps) {
  const { t } = useStrings()
  const { landInScopes, model, readOnly, write } = useOperating()
  const { id, purpose, short = '', basedOn } = role
  const types = typesHolding(model.unitTypes, id).map(({ name }) => name)
  const place = inOwnOrder(model.roles).indexOf(role) + 1
  return (
    <>
      <PropertyRows readOnly={readOnly}>
        <PropertyRow label={t('operating.heldIn')} value={types.join(', ')} empty={t('operating.inNoType')} />
        <PropertyRow label={t('operating.holders')} display={<Holders roleId={id} />} />
        <SourceWord basedOn={basedOn} />
      </PropertyRows>
      <EndedHolders item={{ kind: 'role', item: role }} readOnly={readOnly} land={landInScopes} />
      <PurposeText kind="role" id={id} purpose={purpose} />
      <RoleDescription role={role} />
      <LineRows role={role} />
      <RoleDuties role={role} part={part} />
      <RolePlaces roleId={id} />
      <ReportedBy roleId={id} />
      <PanelSection>
        <Tick
          label={t('operating.managesHint')}
          checked={role.manages === true}
          disabled={readOnly}
          onChange={(manages) => write(setManages(role, manages))}
        />
      </PanelSection>
      <InspectorSection title={t('operating.moreRole')}>
        <PropertyRows readOnly={readOnly}>
          <PropertyRow
            label={t('operating.short')}
            edit="text"
            value={short}
            empty={t('operating.noShort')}
            onCommit={(text) => write(editText('role', id, 'short', text.trim()))}
          />
          <OrderRow
            across
            data-guide="operating.roleOrder"
            place={t('operating.roleOrderAt', { place, count: model.roles.length })}
            move={(step) => moveRole(model, id, step)}
          />
        </PropertyRows>
        <OverTime kind="role" record={role} />
      </InspectorSection>
    </>
  )
}

/** How many people hold it today, and how many are missing. */
function Holders({ roleId }: { readonly roleId: string }) {
  const { t } = useStrings()
  const { facts } = useOperating()
  const { people } = facts.holdersOf(roleId)
  const vacant = facts.placesOf(roleId).reduce((sum, place) => sum + place.vacant, 0)
  return (
    <>
      {people === 0
        ? t('operating.holdersNone')
        : plural(t, { one: 'operating.holdersOne', other: 'operating.holdersOther' }, people)}
      {vacant > 0 && (
        <>
          {' · '}
          <span className="operating-vacant">{t('operating.vacantCount', { count: vacant })}</span>
        </>
      )}
    </>
  )
}
