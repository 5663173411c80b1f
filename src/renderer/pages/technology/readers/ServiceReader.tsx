import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { ServiceNode } from '#renderer/model/technology/landscape.ts'
import { applicationList } from '#renderer/model/technology/landscapeLists.ts'
import { plural } from '#shared/words/translate.ts'

import { useLandscape } from '../landscapeParts.ts'
import { LandscapeReader } from './LandscapeReader.tsx'
import { AddBelow, CareAndPhase, Names } from './readerParts.tsx'
import { scopesOf } from './scopesOf.ts'

export function ServiceReader({ service }: { readonly service: ServiceNode }) {
  const { t } = useStrings()
  const { landscape, writing } = useLandscape()
  const { id, name, summary, shared, where, realisedBy, lifecycle } = service
  const users = applicationList(landscape).filter(
    ({ uses, implied }) => uses.includes(id) || implied.includes(id),
  )
  const counted = t('landscape.whoStandsCount', {
    applications: plural(
      t,
      { one: 'landscape.applicationsOne', other: 'landscape.applicationsOther' },
      users.length,
    ),
    scopes: plural(t, { one: 'landscape.scopesOne', other: 'landscape.scopesOther' }, scopesOf(users)),
  })
  return (
    <LandscapeReader
      card={`service:${id}`}
      kind={t(shared ? 'landscape.kindServiceShared' : 'landscape.kindService')}
      name={name}
      status={where === undefined ? undefined : t('landscape.keptIn', { scope: where })}
    >
      {summary && <p>{summary}</p>}
      <Names
        title={t('landscape.deliveredBy')}
        names={realisedBy.map(writing.nameOf)}
        none={t('landscape.nothingDelivers')}
      />
      <Names
        title={t('landscape.whoStands')}
        names={[counted]}
        note={users.map((user) => user.name).join(', ')}
      />
      <CareAndPhase id={id} phase={lifecycle} />
      {where === undefined && (
        <AddBelow kind="platformService" parentId={id}>
          {t('landscape.addServiceUnder', { name })}
        </AddBelow>
      )}
    </LandscapeReader>
  )
}
