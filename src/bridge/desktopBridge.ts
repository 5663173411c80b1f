import type { Link } from '#desktop/messages.ts'
import type { AgentRequest } from '#shared/agentTools/agentAnswer.ts'
import type { AppCommand } from '#shared/appCommands/appCommand.ts'

import { AGENT_KINDS } from './channels/agent.ts'
import type { AgentRequests, AgentStatus } from './channels/agent.ts'
import { COMMANDS_KINDS } from './channels/commands.ts'
import type { CommandsRequests } from './channels/commands.ts'
import { FILES_KINDS } from './channels/files.ts'
import type { FileChange, FilesRequests } from './channels/files.ts'
import { HISTORY_KINDS } from './channels/history.ts'
import type { HistoryRequests } from './channels/history.ts'
import { HOOK_CHANNEL } from './channels/hosted.ts'
import type { Kinds } from './channels/kinds.ts'
import type { HostMessages } from './channels/pageChannels.ts'
import { SETTINGS_KINDS } from './channels/settings.ts'
import type { SettingsRequests } from './channels/settings.ts'
import { WINDOW_KINDS } from './channels/window.ts'
import type { WindowRequests } from './channels/window.ts'

/** All that a desktop page can reach of the host, under the global name `desktop`; a browser tab has none. */
export interface DesktopBridge {
  /** The operating system, as the host names it: "darwin", "win32" or "linux". */
  readonly platform: string
  readonly versions: Link['versions']
  readonly files: FilesRequests & { onChanged(listener: (change: FileChange) => void): Remover }
  readonly commands: Omit<CommandsRequests, 'listening' | 'reportScopeOpen'> & {
    on(listener: (command: AppCommand) => void): Remover
    reportScopeOpen(open: boolean, offers?: { readonly picture?: boolean }): void
  }
  readonly history: HistoryRequests
  readonly settings: SettingsRequests
  readonly agent: AgentRequests & {
    onRequest(listener: (request: AgentRequest) => void): Remover
    onStatus(listener: (status: AgentStatus) => void): Remover
  }
  readonly window: WindowRequests & { onFullScreen(listener: (full: boolean) => void): Remover }
  invokeHook(channel: string, ...args: readonly unknown[]): Promise<unknown>
}

type Remover = () => void

export function desktopBridge(link: Link): DesktopBridge {
  const { listening, reportScopeOpen, ...commands } = members<CommandsRequests>('commands', COMMANDS_KINDS)

  return {
    platform: link.platform,
    versions: link.versions,
    files: {
      ...members<FilesRequests>('files', FILES_KINDS),
      onChanged: (listener) =>
        hear('files:changed', (changes) => changes.forEach((change) => listener(change))),
    },
    commands: {
      ...commands,
      on(listener) {
        const remove = hear('commands:command', listener)
        listening()
        return remove
      },
      reportScopeOpen: (open, offers) => reportScopeOpen(open, offers?.picture === true),
    },
    history: members<HistoryRequests>('history', HISTORY_KINDS),
    settings: members<SettingsRequests>('settings', SETTINGS_KINDS),
    agent: {
      ...members<AgentRequests>('agent', AGENT_KINDS),
      onRequest: (listener) => hear('agent:request', listener),
      onStatus: (listener) => hear('agent:status', listener),
    },
    window: {
      ...members<WindowRequests>('window', WINDOW_KINDS),
      onFullScreen: (listener) => hear('window:fullScreen', (full) => listener(full === true)),
    },
    invokeHook(channel, ...args) {
      if (HOOK_CHANNEL.test(channel)) return link.request(channel, ...args)
      return Promise.reject(
        new Error(`"${channel}" is no hook's channel: these read "hook:<hook>:<request>"`),
      )
    },
  }

  function hear<Channel extends keyof HostMessages>(
    channel: Channel,
    listener: (...args: HostMessages[Channel]) => void,
  ): Remover {
    return link.subscribe(channel, (...told) => listener(...(told as HostMessages[Channel])))
  }

  function members<Requests>(family: string, kinds: Kinds<Requests>): Requests {
    const sent = Object.entries<'request' | 'notice'>(kinds).map(([verb, kind]) => {
      const channel = `${family}:${verb}`
      const send = (...args: readonly unknown[]) => link[kind](channel, ...args)
      return [verb, send]
    })
    return Object.fromEntries(sent) as Requests
  }
}
