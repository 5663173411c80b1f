import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { PlatformNode } from '#renderer/model/technology/landscape.ts'
import { platformList } from '#renderer/model/technology/landscapeLists.ts'

import { useLandscape } from '../landscapeParts.ts'
import { LandscapeReader } from './LandscapeReader.tsx'
import { AddBelow, CareAndPhase, Names } from './readerParts.tsx'

export function PlatformReader({ platform }: { readonly platform: PlatformNode }) {
  const { t } = useStrings()
  const { landscape, writing } = useLandscape()
  const { nameOf } = writing
  const { id, name, realises, children, standing, lifecycle } = platform
  const above = platformList(landscape).find(({ node }) => node.id === id)?.above ?? []
  const leaning = [...new Set(standing.map(({ applicationId }) => applicationId))]
  const through = [...new Set(standing.flatMap(({ via }) => via ?? []))].map(nameOf).join(', ')
  return (
    <LandscapeReader card={`platform:${id}`} kind={t('landscape.kindPlatform')} name={name}>
      {realises.length > 0 && <Names title={t('landscape.delivers')} names={realises.map(nameOf)} />}
      {above.length > 0 && <Names title={t('landscape.partOf')} names={above.map((each) => each.name)} />}
      {children.length > 0 && (
        <Names title={t('landscape.holds')} names={children.map((each) => each.name)} />
      )}
      <Names
        title={t('landscape.leaning')}
        names={leaning.map(nameOf)}
        none={t('landscape.nothing')}
        note={through && `${t('technology.through')}: ${through}`}
      />
      <CareAndPhase id={id} phase={lifecycle} />
      <AddBelow kind="platform" parentId={id}>
        {t('landscape.addPlatformUnder', { name })}
      </AddBelow>
    </LandscapeReader>
  )
}
