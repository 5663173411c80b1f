import './agentConnection.css'
import { type ReactNode, useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { CopyButton } from '#renderer/kit/buttons/CopyButton.tsx'
import { Dialog } from '#renderer/kit/dialogs/Dialog.tsx'
import { Switch } from '#renderer/kit/fields/Switch.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Segmented } from '#renderer/kit/pages/Segmented.tsx'
import { WhyNote } from '#renderer/kit/recordPage/WhyNote.tsx'
import { TabPanel, Tabs } from '#renderer/kit/tabs/Tabs.tsx'
import type { AgentServerState } from '#renderer/shell/agentServer/useAgentServer.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'
import { useSlotProps } from '#renderer/shell/sources/useSourceScreens.ts'
import { ShellBoundary } from '#renderer/shell/window/ShellBoundary.tsx'
import { AGENT_MODES } from '#shared/agentTools/agentModes.ts'
import { DESKTOP_APP_LINK } from '#shared/appCommands/menuTables.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { type Connection, RECIPES } from './clientRecipes.ts'

type Running = Exclude<NonNullable<AgentServerState['status']>, { readonly kind: 'off' }>

const MODE_LABEL = { tools: 'agent.modeTools', code: 'agent.modeCode', both: 'agent.modeBoth' } as const

/** Lets a person switch the server for agents on, and hand its address and token to one. */
export function ConnectAgentDialog() {
  const { t } = useStrings()
  const { agentServer } = useParts()
  const { closeDialog, status } = agentServer
  const panel = useSourcePanel()

  return (
    <Dialog
      open
      size="m"
      steady
      title={t('agent.title')}
      onClose={closeDialog}
      actions={{ also: [{ label: t('common.close'), onClick: closeDialog }] }}
    >
      {!panel && <p className="agent__what">{t('agent.what')}</p>}
      {status ? <LocalServer status={status} /> : (panel ?? <OnlyOnDesktop />)}
      {status && panel && <div className="agent__part">{panel}</div>}
    </Dialog>
  )
}

/** What the open source says of agents itself; it may fail without taking the dialog along. */
function useSourcePanel(): ReactNode {
  const { kind } = useShell()
  const slot = useSlotProps()
  const Panel = kind.frame?.AgentPanel
  return (
    Panel && (
      <ShellBoundary where="sourceAgentPanel">
        <Panel {...slot} />
      </ShellBoundary>
    )
  )
}

function OnlyOnDesktop() {
  const { t } = useStrings()
  const { href } = DESKTOP_APP_LINK
  return (
    <p>
      {t('agent.desktopOnly')}{' '}
      {href !== undefined && (
        <a className="kit-link" href={href} target="_blank" rel="noreferrer">
          {t('agent.download')}
        </a>
      )}
    </p>
  )
}

function LocalServer({ status }: { status: NonNullable<AgentServerState['status']> }) {
  const { t } = useStrings()
  const { changeEnabled } = useParts().agentServer
  const running = status.kind === 'off' ? undefined : status
  return (
    <>
      <div className="agent__part agent__switch">
        <div>
          <strong>{t('agent.enable')}</strong>
          <small role="status">{running && standing(running, t)}</small>
        </div>
        <Switch
          aria-label={t('agent.enable')}
          checked={running !== undefined}
          onChange={(on) => void changeEnabled(on)}
        />
      </div>
      {running && (
        <>
          <Mode mode={running.mode} />
          <SetUp
            endpoint={`http://127.0.0.1:${running.port}/mcp`}
            token={running.token}
            passing={running.passing === true}
          />
        </>
      )}
    </>
  )
}

function standing(running: Running, t: Translate): string {
  const { port, movedFrom } = running
  const now =
    running.kind === 'connected'
      ? t('agent.connected', { name: running.client.name })
      : t('agent.listening', { port })
  return movedFrom === undefined ? now : `${now} ${t('agent.moved', { from: movedFrom, port })}`
}

function Mode({ mode }: Pick<Running, 'mode'>) {
  const { t } = useStrings()
  const { changeMode } = useParts().agentServer
  return (
    <div className="agent__mode">
      <span aria-hidden>{t('agent.mode')}</span>
      <Segmented
        quiet
        label={t('agent.mode')}
        options={AGENT_MODES.map((value) => ({ value, label: t(MODE_LABEL[value]) }))}
        value={mode}
        onChange={(next) => void changeMode(next)}
      />
      <WhyNote label={t('agent.modeWhy')}>{t('agent.modeNote')}</WhyNote>
    </div>
  )
}

function SetUp({ passing, ...connection }: Connection & { readonly passing: boolean }) {
  const { t } = useStrings()
  const { hostControls } = useShell()
  const { newToken } = useParts().agentServer
  const [client, choose] = useState('')
  const recipe = RECIPES.find(({ id }) => id === client) ?? RECIPES[0]!
  const text = recipe.text(connection)

  return (
    <section className="agent__part agent__recipe">
      <h3>{t('agent.recipes')}</h3>
      <p>
        {recipe.file ? t('agent.recipeFile', { file: recipe.file }) : t('agent.recipesNote')}{' '}
        {t(passing ? 'agent.recipeEachStart' : 'agent.recipeOnce')}
      </p>
      <Tabs
        id="agent-recipe"
        label={t('agent.recipes')}
        items={RECIPES.map(({ id, labelKey }) => ({ value: id, label: t(labelKey) }))}
        value={recipe.id}
        onChange={choose}
      />
      <TabPanel id="agent-recipe" value={recipe.id}>
        <pre>{text}</pre>
      </TabPanel>
      <div className="agent__acts">
        <CopyButton
          variant="primary"
          text={text}
          copyText={hostControls.copyText}
          label={t('agent.copy')}
          copied={t('agent.copied')}
        />
        <Button variant="quiet" onClick={() => newToken()}>
          {t('agent.newToken')}
        </Button>
        <small>{t('agent.newTokenNote')}</small>
      </div>
    </section>
  )
}
