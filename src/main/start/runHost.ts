import { join } from 'node:path'

import type { Runtime } from '#desktop/runtime.ts'
import { secretsOf } from '#desktop/secrets.ts'
import type { HandedOver } from '#desktop/single.ts'
import { startRuntime } from '#desktop/startRuntime.ts'
import { openAddress, prefersDark } from '#desktop/system.ts'

import { registerAgentChannels } from '../agent/agentChannels.ts'
import { registerFileChannels } from '../files/fileChannels.ts'
import { FolderWatches } from '../files/folderWatches.ts'
import { RecentFolders } from '../files/recentFolders.ts'
import { answerFolderMemory } from '../folderSettings/folderMemory.ts'
import { answerMachineSettings } from '../folderSettings/machineSettings.ts'
import { registerGitChannels } from '../git/gitChannels.ts'
import { keepNoHooksIn } from '../git/screenedSettings.ts'
import { hostedHook } from '../hosted/hostedHook.ts'
import { log } from '../log/hostLog.ts'
import { installAppMenu } from '../menu/installAppMenu.ts'
import { applicationWindows, tellAllPages } from '../requests/applicationPages.ts'
import { onPageRequest, openDoor } from '../requests/onPageRequest.ts'
import { startUpdates } from '../updates/startUpdates.ts'
import { APP_ID, APP_NAME, type Application } from './application.ts'
import { runDesktopHooks } from './desktopHooks.ts'
import { fatal, hostWindows } from './hostWindows.ts'
import { HostWords } from './hostWords.ts'
import { documentIn } from './openedDocuments.ts'
import { hearPages } from './pageReports.ts'
import { servePages } from './servePages.ts'
import { KeptTheme } from './themeFile.ts'
import { type HostFolders, keepsCrashDumps } from './userDataFolder.ts'

export interface Host {
  /**
   * Another copy was started, and ends: this one comes to the front, and opens what that one was to open. Answers false
   * where this one is about to end itself.
   */
  takeOver(handed: HandedOver): boolean
}

/** Nothing when the start fails once windows can be shown; the person is then told. Fails where none can. */
export async function runHost(
  application: Application,
  { userData }: HostFolders,
): Promise<Host | undefined> {
  log('main', `started ${application.version} on ${process.platform} ${process.arch}`)
  const words = new HostWords()
  const theme = new KeptTheme(userData, prefersDark)
  const [runtime] = await Promise.all([begunRuntime(application, userData, words), theme.load()])
  try {
    return await readyHost({ application, userData, runtime, words, theme })
  } catch (error) {
    fatal(runtime, 'starting up', error)
    return undefined
  }
}

export interface HostGround {
  readonly application: Application
  readonly userData: string
  readonly runtime: Runtime
  readonly words: HostWords
  readonly theme: KeptTheme
}

/** The window comes last, so that its page finds everything answered. */
export async function readyHost({ application, userData, runtime, words, theme }: HostGround): Promise<Host> {
  const hooks = [
    hostedHook({
      runtime,
      userData,
      development: application.development,
      ground: () => theme.ground,
      openAddress,
    }),
  ]
  servePages(runtime, application, hooks)
  openDoor(runtime)

  const secrets = secretsOf(APP_NAME)
  const agents = registerAgentChannels({ userData, version: application.version, secrets })
  const watches = new FolderWatches((changes) => tellAllPages('files:changed', changes))
  const windows = await hostWindows({
    runtime,
    application,
    words,
    theme,
    async end() {
      await updates.beforeQuit()
      watches.stopWatching()
      await agents.stop()
      await runtime.quit()
      await updates.installOnQuit({ restarts: quit.isRestart() })
    },
  })
  const { commands, documents, help, quit } = windows

  const {
    updates,
    isOffered,
    begin: lookForBuilds,
  } = startUpdates({
    name: APP_NAME,
    version: application.version,
    userData,
    installation: {
      packaged: !application.development,
      platform: process.platform,
      executable: process.execPath,
      appImage: process.env.APPIMAGE,
    },
    env: process.env,
    message: (box) => runtime.message(box),
    openAddress,
    restart: quit.askRestart,
  })
  answerMachineSettings(userData)
  answerFolderMemory(userData)

  const recents = new RecentFolders(userData, () => menu({ recents: recents.list }))
  const menu = installAppMenu(
    {
      setMenu: (bar) => runtime.setMenu(bar),
      name: APP_NAME,
      platform: process.platform,
      development: application.development,
      say: words.say,
      keyNames: words.keyNames,
      send: commands.send,
      openHelp: windows.openManual,
      openAddress: (address) => void openAddress(address),
      checkForUpdates: isOffered ? () => void updates.checkForUpdatesNow() : undefined,
      showAbout: () => void runtime.message(aboutBox(application.version)),
      quit: quit.ask,
    },
    { recents: [], scope: false, picture: false },
  )
  keepNoHooksIn(userData)
  registerGitChannels()
  await registerFileChannels({ recents, watches, words: words.ofWindows, name: APP_NAME })
  runDesktopHooks(hooks, { onPageRequest, secrets }, log)
  hearPages({
    ...windows,
    scopeSaid: menu,
    themeSaid(mode) {
      theme.report(mode)
      for (const window of applicationWindows) window.setGround(theme.ground)
      menu({ theme: mode })
      help.followTheme(mode === 'system' ? undefined : mode)
    },
    languageSaid(language) {
      words.report(language)
      menu({})
      help.followLanguage(language)
    },
  })

  void agents.begin()
  const named = documentIn(process.argv.slice(2), process.cwd())
  if (named !== undefined) documents.hold(named)
  await windows.window.show('loading the app')
  lookForBuilds()

  return {
    takeOver({ argv, cwd }) {
      const [first] = applicationWindows
      if (quit.isEnding() || (first && windows.window.guardOf(first)?.isGoing())) return false
      const document = documentIn(argv, cwd)
      first?.restore()
      if (document !== undefined) documents.open(document)
      else if (first === undefined) windows.windowAgain()
      return true
    },
  }
}

function begunRuntime(
  { development, scripts }: Application,
  userData: string,
  words: HostWords,
): Promise<Runtime> {
  const dumps = keepsCrashDumps(development) ? join(userData, 'Crashpad') : undefined
  if (dumps !== undefined) log('main', 'crash dumps are kept in Crashpad beside the settings, and never sent')
  return startRuntime({
    userData,
    id: APP_ID,
    name: APP_NAME,
    scripts,
    words: words.ofWindows,
    dumps,
    log: (line) => log('main', line),
  })
}

function aboutBox(version: string) {
  return { type: 'info', message: APP_NAME, detail: version, buttons: ['OK'] } as const
}
