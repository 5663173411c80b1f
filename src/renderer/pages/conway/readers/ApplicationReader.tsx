import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'

import { OwnerRows } from '../actions/OwnerRows.tsx'
import { useConway } from '../conwayParts.ts'
import { applicationOnMap } from '../onMap.ts'
import { ReaderPanel } from './ReaderPanel.tsx'

/** Who owns an application, and with which others it exchanges data. */
export function ApplicationReader({ id }: { readonly id: string }) {
  const { t } = useStrings()
  const { choose, choosePair, here, map, nameOf, onOpen } = useConway()
  const found = applicationOnMap(map, id)
  if (!found) return null

  const { application, unitId, lines } = found
  const ownerId = unitId === undefined ? undefined : (application.partyId ?? unitId)
  const crossing = lines.filter(({ status }) => status !== 'inside')
  const facts = application.ownerNamed ? t('conway.ownerNamed') : t('conway.noOwner')
  return (
    <ReaderPanel
      kind={t('conway.application')}
      name={application.name}
      facts={ownerId === undefined ? facts : t('conway.ownedBy', { name: nameOf(ownerId) })}
    >
      {ownerId === undefined ? (
        <PanelSection title={t('conway.giveOwner')}>
          <OwnerRows applications={[application]} />
        </PanelSection>
      ) : (
        <PanelSection>
          <PanelLink onPress={() => choose(ownerId)}>{nameOf(ownerId)}</PanelLink>
        </PanelSection>
      )}
      <PanelSection title={t('conway.connects')} aside={crossing.length}>
        <ul className="conway__rows">
          {crossing.map(({ flow, from, to }) => {
            const ends = { source: here.name(flow.sourceId), target: here.name(flow.targetId) }
            const words = t('conway.lineLabel', ends)
            const hasColumn = from !== undefined || to !== undefined
            return (
              <li key={flow.id}>
                {hasColumn ? <PanelLink onPress={() => choosePair(from, to)}>{words}</PanelLink> : words}
              </li>
            )
          })}
        </ul>
      </PanelSection>
      <PanelSection>
        <PanelLink onPress={() => onOpen(id)}>{t('conway.openApp')}</PanelLink>
      </PanelSection>
    </ReaderPanel>
  )
}
