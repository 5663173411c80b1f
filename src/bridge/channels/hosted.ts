/** `reason` is "notAnAddress", "unreachable", "auth", "notAnEnvironment", or the server's own. */
export type Greeting =
  | { readonly welcome: Readonly<Record<string, unknown>> }
  | { readonly refused: string; readonly sentence?: string; readonly status?: number }

export interface RememberedServers {
  readonly origin?: string
  /** Whether the page may reach the origin without being loaded again. */
  readonly reachable: boolean
  readonly recent: readonly string[]
}

/** Asked through `invokeHook`, by the full name "hook:hosted:<request>". */
export interface HostedRequests {
  hello(to: {
    readonly origin: string
    readonly headers?: Readonly<Record<string, string>>
  }): Promise<Greeting>
  openPage(page: { readonly url: string }): Promise<boolean>
  /** Without `steps` it reads the queue, with them it replaces it. */
  queue(of: { readonly key: string; readonly steps?: unknown }): Promise<{ readonly steps: unknown }>
  server(
    change?: { readonly origin: string } | { readonly drop: string } | { readonly forget: true },
  ): Promise<RememberedServers>
  signIn(origin: string, options?: { readonly fresh?: boolean }): Promise<boolean>
  /** `refused` says that the server turned the session down; a newer session then stays. */
  signOut(origin: string, options?: { readonly refused?: boolean }): Promise<true>
}

/** Only names of this form leave the page through `invokeHook`. */
export const HOOK_CHANNEL = /^hook:[a-zA-Z]+:[a-zA-Z]+$/
