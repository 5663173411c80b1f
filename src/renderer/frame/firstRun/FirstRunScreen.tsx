/*
 * Draws the page on which an organisation begins, as a stack of choices: name a new one, open an
 * example, or carry on with work that exists. The parts and the shell supply what is offered, and
 * the buttons either call the acts handed in or send commands over the bus. The foot says where
 * the work is kept and repeats the offered ways as links. While the page is mounted it also
 * listens for its own keys.
 */
import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { FirstRunWay } from '#renderer/shell/sources/FirstRunWay.tsx'
import { NameTheOrganisation } from '#renderer/shell/sources/NameTheOrganisation.tsx'
import { useShell } from '#renderer/shell/sources/useShell.ts'
import { useWhereSaid } from '#renderer/shell/sources/useWhereSaid.ts'
import { DESKTOP_APP_LINK } from '#shared/appCommands/menuTables.ts'

import { offersExample } from '../bars/offersExample.ts'
import { FirstRunPage } from './FirstRunPage.tsx'
import { FirstRunTools } from './FirstRunTools.tsx'
import { useFirstRunKeys } from './useFirstRunKeys.ts'

/** Begins an organisation: with a name, with an example, or with work kept elsewhere. */
export function FirstRunScreen() {
  const { t } = useStrings()
  const parts = useParts()
  const { commands, props } = parts
  // The chords last as long as this page is mounted, and send the same `open` command as the
  // button in `CarryOn`.
  useFirstRunKeys()
  return (
    <FirstRunPage
      brand={t('first.brand')}
      title={t('first.title')}
      intro={t('first.intro')}
      tools={
        <>
          <FirstRunTools />
          <Button size="small" variant="quiet" onClick={() => commands.bus.send({ type: 'manual' })}>
            {t('menu.userManual')}
          </Button>
        </>
      }
      foot={<Foot />}
    >
      <StartOwn />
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
      <CarryOn />
    </FirstRunPage>
  )
}

/**
 * Leads to work that exists already. The open button stands in each case; going back needs a
 * `back` among the props, and each offered way adds a button. With no way offered the body takes
 * its other text.
 */
function CarryOn() {
  const { t } = useStrings()
  const { commands, props, provider } = useParts()
  const { back } = props
  return (
    <FirstRunWay
      title={t('first.carryOn')}
      body={t(provider.offered.length > 0 ? 'first.carryOnBody' : 'first.carryOnFile')}
    >
      {back && <Button onClick={() => back()}>{t('work.goBack')}</Button>}
      <Button onClick={() => commands.bus.send({ type: 'open' })}>{t('menu.open')}</Button>
      {provider.offered.map((way) => (
        <Button key={way.kind} onClick={() => way.onConnect()}>
          {t(way.labelKey)}
        </Button>
      ))}
    </FirstRunWay>
  )
}

/**
 * Supplies the words around the name field. `said` turns the given name into the message for a
 * written name: the empty parts are filtered out before joining, so with no `where` the message
 * ends without a stray blank. A transient source makes it a warning instead of a success.
 */
function StartOwn() {
  const { t } = useStrings()
  const { sayings, source } = useShell()
  const where = useWhereSaid()
  return (
    <FirstRunWay stacked title={t('first.startOwn')} body={sayings?.riskKey && t(sayings.riskKey)}>
      <NameTheOrganisation
        autoFocus
        label={t('first.nameLabel')}
        save={t('first.start')}
        said={(name) => ({
          message: [t('first.started', { name }), where].filter(Boolean).join(' '),
          severity: source.transient ? 'warning' : 'success',
        })}
      />
    </FirstRunWay>
  )
}

/** Where the work goes, and how to have it elsewhere. */
function Foot() {
  const { t } = useStrings()
  const { hostCommands, hostControls, sayings, source } = useShell()
  const { provider } = useParts()
  const where = useWhereSaid()
  const labelKey = sayings?.labelKey
  const { href: download } = DESKTOP_APP_LINK
  // Without a label of the shell's own, the bare name of the source is the place. If that is empty
  // too, the sentence is left out below. A transient source does not use it and shows `where`
  // instead.
  const place = labelKey ? t(labelKey, { name: source.name }) : source.name
  return (
    <>
      <p>
        {source.transient ? where : place && t('first.keptAt', { place })}
        {provider.offered.map((way) => (
          <button key={way.kind} type="button" className="kit-link" onClick={() => way.onConnect()}>
            {t(way.firstLabelKey ?? way.labelKey)}
          </button>
        ))}
        {!hostCommands && download !== undefined && (
          <button type="button" className="kit-link" onClick={() => hostControls.openExternal(download)}>
            {t(DESKTOP_APP_LINK.label)} ↗
          </button>
        )}
      </p>
      <p>{t('first.nothingLeaves')}</p>
    </>
  )
}
