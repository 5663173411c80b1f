import type { DiagnosticsEntry } from '#renderer/host/diagnosticLines.ts'
import type { ProviderParts } from '#renderer/shell/sources/providerParts.ts'
import type { SourceActivity } from '#renderer/shell/sources/sourceProvider.ts'
import type { WelcomeFrame } from '#shared/protocol/frames.ts'

import type { AgentsClient } from '../agents/agentsClient.ts'
import type { FeedbackClient } from '../feedback/feedbackClient.ts'
import type { ProgressClient } from '../learning/progress/progressClient.ts'
import type { Reaching } from '../notices/reaching.ts'
import type { SharingNote } from '../notices/sharingNote.ts'
import type { SpokenLanguage } from '../olderServer/speakingTo.ts'
import type { QueueRecord } from '../pending/queueRecord.ts'
import type { RightsNow } from '../signIn/rightsNow.ts'
import type { SignedIn } from '../signIn/signedIn.ts'
import type { OpenedBus } from '../tabs/openOverBus.ts'

/** What only a server brings, and not the tabs of one browser. */
interface ServerParts extends Pick<
  ProviderParts,
  'accent' | 'attachments' | 'comments' | 'opensAt' | 'people' | 'readOnlyAt' | 'readsOnly'
> {
  readonly signedIn: SignedIn
  /** What waits on this computer, and is not the work of whoever is signed in. */
  workOfOthers(): Promise<QueueRecord>
  readonly rights: RightsNow
  readonly agents: AgentsClient
  readonly feedback: FeedbackClient
  readonly progress: ProgressClient
  readonly sharingNote: SharingNote
  readonly reaching: Reaching
  connected(): boolean
  speaking(): SpokenLanguage
  /** The newest greeting, with which the server can be opened again. */
  welcome(): WelcomeFrame
  recentActivity(scope: string): Promise<readonly SourceActivity[] | undefined>
  /** What was lately reported of this server. */
  trail(): readonly DiagnosticsEntry[]
}

export interface OpenedServer extends OpenedBus, ServerParts {}

/** One opened place of shared work. What it lacks is offered nowhere. */
export interface HostedInside extends OpenedBus, Partial<ServerParts> {}
