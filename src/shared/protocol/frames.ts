/** What a client says to a hosted server over its live connection: each frame is one JSON object. */
export type ClientFrame =
  | HelloFrame
  | SubscribeFrame
  | { readonly type: 'unsubscribe'; readonly scope: string }
  | PublishFrame
  | { readonly type: 'ping' }
  | StatsFrame

/** The first frame of every connection. */
interface HelloFrame extends Greeting {
  readonly type: 'hello'
}

export interface Greeting {
  readonly client: string
  readonly protocol: number
  readonly generation: number
  readonly folderFormat: number
  readonly build?: string
}

interface SubscribeFrame extends Followed {
  readonly type: 'subscribe'
}

/** A scope of which a client wants every step after the one that it has. */
export interface Followed {
  readonly scope: string
  readonly after: number
}

/** All that a client follows, where it cannot say one frame after the other. */
export interface FollowedScopes extends Greeting {
  readonly scopes: readonly Followed[]
  /** The server has not greeted this connection yet. */
  readonly welcome: boolean
}

export interface PublishFrame {
  readonly type: 'publish'
  readonly scope: string
  readonly stepId: string
  readonly base: number
  /** In the form of the wire, as every command in a frame. */
  readonly command: unknown
  readonly at: number
  /** As the W3C Trace Context header of that name. */
  readonly traceparent: string
}

export interface StatsFrame {
  readonly type: 'stats'
  readonly bootMs?: number
  readonly acks?: { readonly count: number; readonly p95Ms: number }
  readonly pendingSteps: number
  readonly pendingResolutions: number
  readonly reconnects: number
}

/** What a hosted server says. `serverFrame` reads one from whatever has arrived. */
export type ServerFrame =
  | WelcomeFrame
  | StepFrame
  | AckFrame
  | StepRefusedFrame
  | ConnectionRefusedFrame
  | { readonly type: 'gap'; readonly scope: string; readonly head: number }
  | FileFrame
  | { readonly type: 'presence'; readonly scope: string; readonly names: readonly string[] }
  | { readonly type: 'pong'; readonly id?: string }
  | { readonly type: 'progress'; readonly badges: readonly string[] }
  | { readonly type: 'people' }
  | ScopeFrame

export interface WelcomeFrame {
  readonly type: 'welcome'
  readonly protocol: number
  readonly coreCommit: string
  readonly generation?: number
  readonly folderFormat?: number
  /** Nobody is signed in where it is null. */
  readonly you: HostedPerson | null
  /** The newest step of each scope, by its path. */
  readonly seq: Readonly<Record<string, number>>
  /** The same by the scope's id. */
  readonly scopes: Readonly<Record<string, number>>
  readonly accent?: string
}

export interface HostedPerson {
  readonly name: string
  /** Their entry in the register of people. */
  readonly person?: string
  /** The account, which keeps its id when the name changes. */
  readonly subject?: string
  /** The account that their entry in the register is linked to. */
  readonly account?: string
  readonly role: Role
  readonly grants?: readonly Grant[]
}

/** From the least to the most. */
export const ROLES = ['viewer', 'contributor', 'administrator'] as const

export type Role = (typeof ROLES)[number]

export interface Grant {
  readonly scope: string
  readonly role: Role
}

export interface WireStep {
  readonly scope: string
  readonly seq: number
  readonly stepId: string
  readonly command: unknown
  readonly by: string
  readonly byName?: string
  readonly via?: string
  readonly at: number
}

export interface StepFrame extends WireStep {
  readonly type: 'step'
}

export interface AckFrame {
  readonly type: 'ack'
  readonly stepId: string
  readonly seq: number
  readonly traceId?: string
}

/** The answer to one step. */
export interface StepRefusedFrame {
  readonly type: 'refused'
  readonly stepId: string
  readonly refused: string
  /** The steps it lost to; some are told by their ids alone. */
  readonly competing?: readonly (WireStep | { readonly stepId: string })[]
  readonly traceId?: string
}

/** The server will not talk to this client. */
export interface ConnectionRefusedFrame {
  readonly type: 'refused'
  readonly stepId?: never
  readonly reason: string
  readonly sentence?: string
}

/** The server has written a scope whole, past all steps. */
export interface FileFrame {
  readonly type: 'file'
  readonly scope: string
  readonly path: string
  readonly kind?: unknown
  readonly seq?: number
}

/** What one change moved, wherever it was made. */
export interface ScopeFrame {
  readonly type: 'scope'
  readonly scopes: readonly MovedScope[]
  readonly tree?: true
  readonly index?: MovedIndex
}

export interface MovedScope {
  readonly id: string
  readonly seq: number
  readonly address: string
  readonly removed?: true
}

export interface MovedIndex {
  /** The revision that it follows on from. */
  readonly from: string
  readonly revision: string
  readonly changed: readonly { readonly id: string }[]
  readonly removed: readonly string[]
}
