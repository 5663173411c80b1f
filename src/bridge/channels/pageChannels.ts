import type { AgentMessages, AgentRequests } from './agent.ts'
import type { CommandsMessages, CommandsRequests } from './commands.ts'
import type { FilesMessages, FilesRequests } from './files.ts'
import type { HistoryRequests } from './history.ts'
import type { HostedRequests } from './hosted.ts'
import type { SettingsRequests } from './settings.ts'
import type { WindowMessages, WindowRequests } from './window.ts'

/** Everything a page can ask of the host, by its name on the wire. */
type PageRequests = Named<'agent', AgentRequests> &
  Named<'commands', CommandsRequests> &
  Named<'files', FilesRequests> &
  Named<'history', HistoryRequests> &
  Named<'hook:hosted', HostedRequests> &
  Named<'settings', SettingsRequests> &
  Named<'window', WindowRequests>

/** Everything the host tells a page, by its name on the wire. */
export type HostMessages = Named<'agent', AgentMessages> &
  Named<'commands', CommandsMessages> &
  Named<'files', FilesMessages> &
  Named<'window', WindowMessages>

export type PageChannel = keyof PageRequests
export type AnswerOn<Channel extends PageChannel> = Awaited<ReturnType<PageRequests[Channel]>>

type Named<Family extends string, Members> = {
  [Verb in keyof Members & string as `${Family}:${Verb}`]: Members[Verb]
}
