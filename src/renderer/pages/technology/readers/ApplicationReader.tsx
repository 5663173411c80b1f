import { Button } from '#renderer/kit/buttons/Button.tsx'
import { IconButton } from '#renderer/kit/buttons/IconButton.tsx'
import { PickToAdd } from '#renderer/kit/fields/PickToAdd.tsx'
import { Select } from '#renderer/kit/fields/Select.tsx'
import { CloseIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import { mayBeHosted } from '#renderer/model/elements/hosting.ts'
import type { LandscapeApplication } from '#renderer/model/technology/landscape.ts'
import { listed } from '#shared/words/listed.ts'

import { cardRecords } from '../cards.ts'
import { useDoors } from '../doors.ts'
import { useLandscape } from '../landscapeParts.ts'
import { useKeeperModel } from '../useKeeperModel.ts'
import { LandscapeReader } from './LandscapeReader.tsx'
import { Names } from './readerParts.tsx'
import { standsOn } from './standsOn.ts'

interface ApplicationProps {
  readonly application: LandscapeApplication
}

/** What an application uses and runs on, and where that is said. */
export function ApplicationReader({ application }: ApplicationProps) {
  const { t } = useStrings()
  const { landscape, writing } = useLandscape()
  const { edit, mayWrite, nameOf, ticking } = writing
  const containers = useDoors().containers(application.id)
  const { id, name, where, implied, hostedOn } = application
  const savedIn = where === undefined ? t('landscape.savedHere') : t('landscape.savedIn', { scope: where })
  const { services } = cardRecords(landscape)
  const because = new Set(
    implied
      .flatMap((service) => services.get(service)?.realisedBy ?? [])
      .filter((by) => hostedOn.includes(by)),
  )
  return (
    <LandscapeReader
      card={`application:${id}`}
      kind={t('landscape.kindApplication')}
      name={name}
      status={where === undefined ? t('landscape.keptHere') : t('landscape.keptIn', { scope: where })}
      foot={mayWrite ? savedIn : undefined}
      actions={
        ticking === id && (
          <Button size="small" variant="primary" onClick={() => edit(undefined)}>
            {t('landscape.editDone')}
          </Button>
        )
      }
      more={[
        ...(mayWrite && ticking !== id
          ? [
              {
                label: t('landscape.editUses'),
                detail: t('landscape.editUsesHint'),
                onSelect: () => edit(id),
              },
            ]
          : []),
        ...(containers ? [{ label: t('landscape.containers'), onSelect: containers }] : []),
      ]}
    >
      <RunsOn application={application} />
      <Uses application={application} />
      {implied.length > 0 && (
        <Names
          title={t('landscape.comesWithHosting')}
          names={implied.map(nameOf)}
          note={
            because.size > 0 && t('landscape.comesBecause', { names: listed([...because].map(nameOf), t) })
          }
        />
      )}
      <Names
        title={t('landscape.standsOn')}
        names={standsOn(landscape, application)}
        none={t('landscape.nothing')}
      />
    </LandscapeReader>
  )
}

/** An application with containers runs where these run, and says nothing of it itself. */
function RunsOn({ application }: ApplicationProps) {
  const { t } = useStrings()
  const { elsewhere, landscape, writing } = useLandscape()
  const { mayWrite, nameOf, setHost } = writing
  const { id, hostedOn, saysHosted } = application
  const keeper = useKeeperModel()(id)
  const mayHost = !keeper || mayBeHosted(keeper.elements, id)
  if (!mayWrite || !mayHost || (saysHosted === undefined && hostedOn.length > 0)) {
    return (
      <Names
        title={t('landscape.runsOn')}
        names={hostedOn.map(nameOf)}
        none={t('landscape.runsNowhere')}
        note={saysHosted === undefined && hostedOn.length > 0 && t('landscape.throughContainers')}
      />
    )
  }
  const { platforms } = cardRecords(landscape)
  const places = [...platforms.values()].filter(({ archetype }) => archetype === 'place')
  const offered = new Set([...places.map((place) => place.id), ...hostedOn])
  const others = hostedOn.filter((platform) => platform !== saysHosted)
  return (
    <PanelSection title={t('landscape.runsOn')}>
      <Select
        aria-label={t('landscape.runsOn')}
        value={saysHosted ?? ''}
        options={[
          { value: '', label: t('landscape.runsNowhere') },
          ...[...offered].map((platform) => ({ value: platform, label: nameOf(platform) })),
          ...elsewhere
            .filter(({ id: platform, place }) => place && !offered.has(platform))
            .map(({ id: platform, name, where }) => ({ value: platform, label: `${name} · ${where}` })),
        ]}
        onChange={(platform) => setHost(id, platform || undefined)}
      />
      {others.length > 0 && (
        <p className="landscape-note">
          {t('landscape.alsoRunsOn', { names: listed(others.map(nameOf), t) })}
        </p>
      )}
    </PanelSection>
  )
}

function Uses({ application }: ApplicationProps) {
  const { t } = useStrings()
  const { writing } = useLandscape()
  const { mayWrite, nameOf, setUse } = writing
  const { id, uses, binds, saysUses } = application
  const used = [...uses, ...binds]
  const options = useUsable(used)
  return (
    <PanelSection title={t('landscape.uses')}>
      {used.length === 0 && <p className="landscape-note">{t('landscape.usesNothing')}</p>}
      <ul className="landscape-uses">
        {used.map((target) => {
          const name = nameOf(target)
          return (
            <li key={target}>
              {name}
              {!saysUses.includes(target) && <small>{t('landscape.usesContainers')}</small>}
              {mayWrite && saysUses.includes(target) && (
                <IconButton
                  size="small"
                  label={t('landscape.removeUse', { name })}
                  onClick={() => setUse(id, target, false)}
                >
                  <CloseIcon size={12} />
                </IconButton>
              )}
            </li>
          )
        })}
      </ul>
      {mayWrite && (
        <PickToAdd
          label={t('landscape.addUse')}
          field={t('landscape.addUse')}
          nothing={t('kit.picker.nothing')}
          options={options}
          onPick={(target) => setUse(id, target, true)}
        />
      )}
    </PanelSection>
  )
}

/** The services and platforms that an application might use, here and in other scopes. Places only carry. */
function useUsable(used: readonly string[]) {
  const { t } = useStrings()
  const { elsewhere, landscape } = useLandscape()
  const { services, platforms } = cardRecords(landscape)
  const here = [
    ...services.values(),
    ...[...platforms.values()].filter(({ archetype }) => archetype !== 'place'),
  ].map((node) => ({ id: node.id, label: node.name, note: 'where' in node ? node.where : undefined }))
  const others = elsewhere
    .filter(({ id, place }) => !place && !services.has(id) && !platforms.has(id))
    .map(({ id, name, where }) => ({ id, label: name, note: where, group: t('landscape.addElsewhere') }))
  return [...here, ...others].filter(({ id }) => !used.includes(id))
}
