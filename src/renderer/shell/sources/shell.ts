import type { AgentGateway } from '#renderer/host/agentGateway.ts'
import type { desktopCommands } from '#renderer/host/bridge.ts'
import type { DesktopUpdateSettings } from '#renderer/host/desktopUpdateSettings.ts'
import type { DiagnosticsEntry, DiagnosticsReport } from '#renderer/host/diagnosticLines.ts'
import type { DocumentGateway } from '#renderer/host/documentGateway.ts'
import type { HostControls } from '#renderer/host/hostControls.ts'

import type { PreferencesStore } from '../preferences/preferences.ts'
import type { ProviderParts } from './providerParts.ts'

/** Where the page keeps work, and the host that it runs in. */
export interface Shell extends ProviderParts, HostParts {
  readonly preferences: PreferencesStore
}

export interface HostParts {
  readonly documents: DocumentGateway
  readonly diagnostics: Diagnostics
  readonly hostControls: HostControls
  /** Absent in a browser tab, where the page draws the application's menu itself. */
  readonly hostCommands?: HostCommands
  /** Of this installation, wherever the work is kept. */
  readonly updateSettings?: DesktopUpdateSettings
  readonly agent?: AgentGateway
  readonly windowChrome: { readonly backForward?: true }
  showTitle(organisation: string, scope?: string, here?: string, before?: string): void
}

/** The channel to the desktop's host. */
export type HostCommands = NonNullable<ReturnType<typeof desktopCommands>>

export interface Diagnostics {
  report(report: DiagnosticsReport): void
  /** Oldest first. */
  recent(): readonly DiagnosticsEntry[]
}

/** The shell over another source. Nothing of the source before stays, but preferences where the new one has none. */
export function overSource(shell: Shell, parts: ProviderParts): Shell {
  const {
    documents,
    diagnostics,
    hostControls,
    hostCommands,
    updateSettings,
    agent,
    windowChrome,
    showTitle,
  } = shell
  return {
    documents,
    diagnostics,
    hostControls,
    ...(hostCommands && { hostCommands }),
    ...(updateSettings && { updateSettings }),
    ...(agent && { agent }),
    windowChrome,
    showTitle,
    ...parts,
    preferences: parts.preferences ?? shell.preferences,
  }
}

/** As the desktop's engine knows the editor's own scheme. */
const DESKTOP_DRAWING = 'http://drawing.localhost'

/** The desktop serves the drawing editor itself, whatever the source says. */
export function withDesktopDrawing(shell: Shell): Shell {
  return shell.hostCommands ? { ...shell, drawingOrigin: () => DESKTOP_DRAWING } : shell
}
