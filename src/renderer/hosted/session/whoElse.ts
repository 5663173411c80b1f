import type { CommandChannel } from '../channel/commandChannel.ts'

export interface WhoElse {
  ask(): void
  stop(): void
}

/** Tells the names of those who have the scope open beside this person, who may be there in another tab too. */
export function whoElseIn(
  channel: Pick<CommandChannel, 'presence' | 'watchPresence'>,
  { scope, by }: { readonly scope: string; readonly by: () => string },
  told: (names: readonly string[]) => void,
): WhoElse {
  let isStopped = false
  const tell = (names: readonly string[]) => {
    const here = names.indexOf(by())
    if (!isStopped) told(names.filter((_, at) => at !== here))
  }
  const ask = () => void channel.presence(scope).then(tell, () => {})
  const stopWatching = channel.watchPresence?.(scope, tell)
  ask()
  return {
    ask,
    stop() {
      isStopped = true
      stopWatching?.()
    },
  }
}
