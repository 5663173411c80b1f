import { useState } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import type { Role } from '#renderer/model/kinds/role.ts'

import { groupOf } from '../edits/fieldEdits.ts'
import { nameIn } from '../operatingModel.ts'
import { useOperating } from '../operatingParts.ts'
import { DutyLine } from '../readerParts/DutyLine.tsx'

interface RoleDutiesProps {
  readonly role: Role
  /** The group of responsibilities that is looked at; the empty text is those without one. */
  readonly part?: string | undefined
}

/** What a role answers for and helps with. */
export function RoleDuties({ role: { duties }, part }: RoleDutiesProps) {
  const { t } = useStrings()
  const { model, open } = useOperating()
  const [showsAll, showAll] = useState(false)
  const { responsibilities } = model
  const isIn = new Set(responsibilities.filter((each) => groupOf(each) === part).map(({ id }) => id))
  const isNarrowed = part !== undefined && !showsAll
  const shown = isNarrowed ? duties.filter(({ responsibility }) => isIn.has(responsibility)) : duties
  return (
    <PanelSection
      title={
        isNarrowed ? t('operating.dutiesIn', { part: part || t('operating.noGroup') }) : t('operating.duties')
      }
      aside={
        shown.length < duties.length && (
          <PanelLink onPress={() => showAll(true)}>
            {t('operating.dutiesAll', { count: duties.length })}
          </PanelLink>
        )
      }
    >
      {shown.length === 0 && <p className="operating-quiet">{t('operating.noDuties')}</p>}
      <ul className="operating-duties">
        {shown.map((duty) => (
          <DutyLine key={duty.responsibility} duty={duty}>
            <PanelLink onPress={() => open(duty.responsibility)}>
              {nameIn(responsibilities, duty.responsibility)}
            </PanelLink>
          </DutyLine>
        ))}
      </ul>
    </PanelSection>
  )
}
