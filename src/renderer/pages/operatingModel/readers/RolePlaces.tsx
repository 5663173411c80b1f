import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import type { RolePlaceFact } from '../facts/organisationFacts.ts'
import { useOperating } from '../operatingParts.ts'
import { QuietLink } from '../readerParts/QuietLink.tsx'
import { HolderWords } from './HolderWords.tsx'
import { useOpenChart } from './useOpenChart.ts'

const SHOWN_FIRST = 5

/** The units that have a role, with whoever holds it there. */
export function RolePlaces({ roleId }: { readonly roleId: string }) {
  const { t } = useStrings()
  const openChart = useOpenChart()
  const { facts } = useOperating()
  const [showsAll, showAll] = useState(false)
  const places = facts.placesOf(roleId)
  const shown = showsAll ? places : places.slice(0, SHOWN_FIRST)
  if (places.length === 0) return null
  return (
    <PanelSection
      title={t('operating.inTheOrganisation')}
      aside={
        openChart && (
          <Button variant="quiet" size="small" onClick={openChart}>
            {t('operating.openTheChart')}
          </Button>
        )
      }
    >
      <dl className="operating-places">
        {shown.map((place) => (
          <div key={place.unit.id}>
            <dt>
              <UnitLink unit={place.unit} />
            </dt>
            <dd>
              <HolderWords {...place} />
            </dd>
          </div>
        ))}
      </dl>
      {places.length > shown.length && (
        <PanelLink onPress={() => showAll(true)}>
          {t('operating.moreCount', { count: places.length - shown.length })}
        </PanelLink>
      )}
    </PanelSection>
  )
}

function UnitLink({ unit: { id, name, scope } }: Pick<RolePlaceFact, 'unit'>) {
  const { moves } = useParts()
  if (scope === undefined) return name
  return <QuietLink onPress={() => moves.go({ scope, page: 'element', id })}>{name}</QuietLink>
}
