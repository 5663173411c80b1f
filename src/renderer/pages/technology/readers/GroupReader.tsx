import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import type { ApplicationGroup } from '#renderer/model/technology/landscape.ts'
import { nodeKey } from '#renderer/model/technology/landscapeEdges.ts'

import { groupLabel } from '../groupLabel.ts'
import { useLandscape } from '../landscapeParts.ts'
import { LandscapeReader } from './LandscapeReader.tsx'

/** What the applications of a scope or a category use together. */
export function GroupReader({ group }: { readonly group: ApplicationGroup }) {
  const { t } = useStrings()
  const { showing, writing } = useLandscape()
  const { applications } = group
  const counts = new Map<string, number>()
  for (const { uses, implied } of applications) {
    for (const service of [...uses, ...implied]) counts.set(service, (counts.get(service) ?? 0) + 1)
  }
  const used = [...counts].toSorted(([, one], [, other]) => other - one)
  return (
    <LandscapeReader
      card={nodeKey('group', group.key)}
      kind={t('landscape.kindGroup')}
      name={groupLabel(group, showing.groupBy, t)}
    >
      <PanelSection title={t('landscape.applications')}>
        <p>{applications.map(({ name }) => name).join(', ')}</p>
      </PanelSection>
      <PanelSection title={t('landscape.uses')}>
        {used.length === 0 && <p>{t('landscape.nothing')}</p>}
        <ul className="landscape-uses">
          {used.map(([id, count]) => (
            <li key={id}>
              {writing.nameOf(id)} <small>{count}</small>
            </li>
          ))}
        </ul>
      </PanelSection>
    </LandscapeReader>
  )
}
