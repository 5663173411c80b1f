import './readers.css'
import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelDockProvider } from '#renderer/kit/panels/panelDock.ts'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import { applicationList } from '#renderer/model/technology/landscapeLists.ts'
import { plural } from '#shared/words/translate.ts'

import { cardAt, cardRecords } from '../cards.ts'
import { useLandscape } from '../landscapeParts.ts'
import { ApplicationReader } from './ApplicationReader.tsx'
import { GroupReader } from './GroupReader.tsx'
import { LandscapeReader } from './LandscapeReader.tsx'
import { PlatformReader } from './PlatformReader.tsx'
import { scopesOf } from './scopesOf.ts'
import { ServiceReader } from './ServiceReader.tsx'
import { worthALook } from './worthALook.ts'

const RECORD_DOCK = { width: 320 }

/** What stands beside a landscape: the picked card, its record, or what the landscape is for. */
export function ReaderColumn() {
  const { t } = useStrings()
  const { isHeld, landscape, record, recordUp, showing, showRecord } = useLandscape()
  const { grouped, selected } = showing
  const { kind, id } = cardAt(selected ?? '')
  if (recordUp && record && isHeld(id)) {
    return (
      <div className="landscape-record">
        <Button size="small" onClick={() => showRecord(false)}>
          {t('landscape.backToReader')}
        </Button>
        <PanelDockProvider value={RECORD_DOCK}>{record}</PanelDockProvider>
      </div>
    )
  }
  const { applications, services, platforms } = cardRecords(landscape)
  const application = kind === 'application' ? applications.get(id) : undefined
  const service = kind === 'service' ? services.get(id) : undefined
  const platform = kind === 'platform' ? platforms.get(id) : undefined
  const group = kind === 'group' ? grouped.groups.find(({ key }) => key === id) : undefined
  if (application) return <ApplicationReader key={id} application={application} />
  if (service) return <ServiceReader key={id} service={service} />
  if (platform) return <PlatformReader key={id} platform={platform} />
  return group ? <GroupReader key={id} group={group} /> : <RestingReader />
}

/** Explains the page, and points at what is worth a look. */
function RestingReader() {
  const { t } = useStrings()
  const { landscape, writing } = useLandscape()
  const applications = applicationList(landscape)
  const sentences = worthALook(landscape)
  const scopes = plural(
    t,
    { one: 'landscape.scopesOne', other: 'landscape.scopesOther' },
    scopesOf(applications),
  )
  return (
    <LandscapeReader
      kind={t('landscape.page')}
      name={t('landscape.helpTitle')}
      foot={applications.length > 0 ? t('landscape.fromScopes', { scopes }) : undefined}
    >
      <PanelSection>
        <p>{t('landscape.helpBody')}</p>
        {writing.mayWrite && <p>{t('landscape.helpDrag')}</p>}
      </PanelSection>
      {sentences.length > 0 && (
        <PanelSection title={t('landscape.lookTitle')}>
          {sentences.map(({ key, values }) => (
            <p key={`${key} ${values['name']}`}>{t(key, values)}</p>
          ))}
        </PanelSection>
      )}
    </LandscapeReader>
  )
}
