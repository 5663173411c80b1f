import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { TextInput } from '#renderer/kit/fields/TextInput.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { FirstRunWay } from '#renderer/shell/sources/FirstRunWay.tsx'
import { DESKTOP_APP_LINK } from '#shared/appCommands/menuTables.ts'

import { offersExample } from '../bars/offersExample.ts'
import type { FrameGiven } from '../frameParts.ts'
import { isThere } from '../notYet.ts'
import { FirstRunPage } from './FirstRunPage.tsx'
import { FirstRunTools } from './FirstRunTools.tsx'
import { useFirstRunKeys } from './useFirstRunKeys.ts'

/** Begins an organisation: with a name, with an example, or with work kept elsewhere. */
export function FirstRunScreen({ parts }: { parts: FrameGiven }) {
  const { t } = useStrings()
  const { commands, props, provider, services } = parts
  const { prefs } = services
  useFirstRunKeys(parts, provider.offered)
  return (
    <FirstRunPage
      brand={t('first.brand')}
      title={t('first.title')}
      intro={t('first.intro')}
      tools={
        <>
          <FirstRunTools
            language={prefs.language}
            onLanguageChange={prefs.chooseLanguage}
            textSize={prefs.textSize}
            onTextSizeChange={prefs.chooseTextSize}
          />
          {isThere(parts, 'manual') && (
            <Button size="small" variant="quiet" onClick={() => commands.bus.send({ type: 'manual' })}>
              {t('menu.userManual')}
            </Button>
          )}
        </>
      }
      foot={<Foot parts={parts} />}
    >
      <StartOwn parts={parts} />
      {offersExample(parts) &&
        props.examples.map((example) => (
          <FirstRunWay
            key={example.key}
            title={t('first.lookAround')}
            body={`${t(example.descriptionKey)} ${t('first.exampleApart')}`}
          >
            <Button data-guide="first.example" onClick={() => props.onVisitExample(example)}>
              {t('first.openExample')}
            </Button>
          </FirstRunWay>
        ))}
      <CarryOn parts={parts} />
    </FirstRunPage>
  )
}

function CarryOn({ parts }: { parts: FrameGiven }) {
  const { t } = useStrings()
  const { commands, provider } = parts
  const opensFiles = isThere(parts, 'open')
  if (!opensFiles && provider.offered.length === 0) return null
  return (
    <FirstRunWay
      title={t('first.carryOn')}
      body={t(provider.offered.length > 0 ? 'first.carryOnBody' : 'first.carryOnFile')}
    >
      {opensFiles && <Button onClick={() => commands.bus.send({ type: 'open' })}>{t('menu.open')}</Button>}
      {provider.offered.map((way) => (
        <Button key={way.kind} onClick={() => way.onConnect()}>
          {t('menu.connect')}
        </Button>
      ))}
    </FirstRunWay>
  )
}

function StartOwn({ parts }: { parts: FrameGiven }) {
  const { t } = useStrings()
  const { organisation, props, source } = parts
  const { description, sayings } = props.provider
  const [typed, setTyped] = useState('')
  const name = typed.trim()

  function start() {
    if (name === '') return
    const whereKey = sayings?.whereKey ?? description
    const message = [t('first.started', { name }), whereKey && t(whereKey)].filter(Boolean).join(' ')
    organisation.nameOrganisation?.(name, { message, severity: source.transient ? 'warning' : 'success' })
  }
  return (
    <FirstRunWay stacked title={t('first.startOwn')} body={sayings?.riskKey && t(sayings.riskKey)}>
      <TextInput
        autoFocus
        aria-label={t('first.nameLabel')}
        placeholder={t('first.nameLabel')}
        data-guide="first.name"
        value={typed}
        onChange={({ target }) => setTyped(target.value)}
        onKeyDown={({ key }) => key === 'Enter' && start()}
      />
      <Button variant="primary" reason={name === '' ? t('first.nameFirst') : undefined} onClick={start}>
        {t('first.start')}
      </Button>
    </FirstRunWay>
  )
}

/** Where the work goes, and how to have it elsewhere. */
function Foot({ parts }: { parts: FrameGiven }) {
  const { t } = useStrings()
  const { hostMenu, props, provider, source } = parts
  const labelKey = props.provider.sayings?.labelKey
  const place = labelKey ? t(labelKey, { name: source.name }) : source.name
  return (
    <>
      <p>
        {place && t('first.keptAt', { place })}
        {provider.offered.map((way) => (
          <button key={way.kind} type="button" className="kit-link" onClick={() => way.onConnect()}>
            {t(way.firstLabelKey ?? way.labelKey)}
          </button>
        ))}
        {!hostMenu && (
          <button
            type="button"
            className="kit-link"
            onClick={() => props.hostControls.openExternal(DESKTOP_APP_LINK.href)}
          >
            {t(DESKTOP_APP_LINK.label)} ↗
          </button>
        )}
      </p>
      <p>{t('first.nothingLeaves')}</p>
    </>
  )
}
