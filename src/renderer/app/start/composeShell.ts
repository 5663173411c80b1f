import { DesktopAgentGateway } from '#renderer/host/agentGateway.ts'
import {
  bridge,
  desktopAgent,
  desktopCommands,
  desktopFiles,
  desktopSettings,
} from '#renderer/host/bridge.ts'
import { browserDatabase, browserStorage } from '#renderer/host/browserStorage.ts'
import { ConsoleDiagnostics } from '#renderer/host/consoleDiagnostics.ts'
import { DesktopUpdateSettings } from '#renderer/host/desktopUpdateSettings.ts'
import { BrowserDocumentGateway, DesktopDocumentGateway } from '#renderer/host/documentGateway.ts'
import { browserHostControls } from '#renderer/host/hostControls.ts'
import { reloadOnStaleScripts } from '#renderer/host/reloadOnStaleScripts.ts'
import { showWindowArea, watchWindowArea } from '#renderer/host/watchWindowArea.ts'
import { openSourceNow } from '#renderer/shell/sources/openSource.ts'
import type { Diagnostics, HostParts, Shell } from '#renderer/shell/sources/shell.ts'
import { showWindowTitle } from '#renderer/shell/window/windowTitle.ts'
import type { Translate } from '#shared/words/interpolate.ts'

/** The shell that every page begins with: work in this browser, or in memory where it stores nothing. */
export function composeShell(s?: Translate): Shell {
  const storage = browserStorage()
  const database = browserDatabase()
  const diagnostics = new ConsoleDiagnostics()

  const kind = storage ? 'browserStorage' : 'memory'
  const opening = storage && { storage, ...(database && { database }) }
  const { preferences, ...parts } = openSourceNow(kind, opening, { diagnostics, s })
  if (!preferences) throw new Error(`the '${kind}' source brought nowhere to keep a preference`)
  return { ...hostParts(diagnostics), ...parts, preferences }
}

/** They serve whatever source is open. */
function hostParts(diagnostics: Diagnostics): HostParts {
  const files = desktopFiles()
  const settings = desktopSettings()
  const agent = desktopAgent()
  const hostCommands = desktopCommands()
  return {
    documents: files ? new DesktopDocumentGateway(files) : new BrowserDocumentGateway(),
    diagnostics,
    hostControls: browserHostControls(files !== undefined),
    ...(hostCommands && { hostCommands }),
    ...(settings && { updateSettings: new DesktopUpdateSettings(settings) }),
    ...(agent && { agent: new DesktopAgentGateway(agent) }),
    // The mouse's back and forward buttons reach a page only where no browser takes them.
    windowChrome: bridge() ? { backForward: true } : {},
    showTitle: showWindowTitle,
  }
}

export function watchHostWindow(): void {
  watchWindowArea((area) => showWindowArea(document.documentElement, area))
}

export function reloadWhenScriptsAreGone(
  { hostControls, diagnostics }: HostParts,
  mayReload: () => boolean,
): void {
  reloadOnStaleScripts({ reload: () => hostControls.reload(), diagnostics, mayReload })
}
