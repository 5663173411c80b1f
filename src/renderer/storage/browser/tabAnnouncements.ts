import { isPlainRecord, isTextList } from '#renderer/model/lists/plainData.ts'
import { nodeAt } from '#renderer/model/repositories/readScopes.ts'
import type { ScopeRepository } from '#renderer/model/repositories/repositories.ts'
import { isRefused } from '#renderer/model/repositories/scopeWork.ts'
import { listeners } from '#shared/listeners.ts'

/** What a tab tells the others after a write: ids only, since they read the scopes themselves. */
interface TabWrite {
  readonly scopes: readonly string[]
  /** The tree changed too. */
  readonly tree?: true
}

export type TabChannel = Pick<BroadcastChannel, 'addEventListener' | 'postMessage' | 'removeEventListener'>

const TAB_CHANNEL = 'tolmar.repositories'

/** Nothing where the browser has no way for its tabs to talk. */
export function tabChannel(name = TAB_CHANNEL): TabChannel | undefined {
  try {
    return new BroadcastChannel(name)
  } catch {
    return undefined
  }
}

function isTabWrite(message: unknown): message is TabWrite {
  return isPlainRecord(message) && isTextList(message.scopes)
}

/** The scopes with every landed write told to the other tabs, and a way to hear of theirs. */
export function overOtherTabs(scopes: ScopeRepository, channel: TabChannel) {
  /** A channel does not hear itself, and the tree has to follow what this tab writes too. */
  const landedHere = listeners()
  /** Other tabs read again when they next look, so a message that does not go out costs little. */
  const tell = (write: TabWrite) => {
    try {
      channel.postMessage(write)
    } catch {
      // The channel is closed.
    }
  }
  const told = async <Answer extends object>(answering: Promise<Answer>, write: TabWrite) => {
    const answer = await answering
    if (!isRefused(answer)) {
      tell(write)
      landedHere.tell()
    }
    return answer
  }

  const telling: ScopeRepository = {
    id: scopes.id,
    tree: () => scopes.tree(),
    state: (scope) => scopes.state(scope),
    apply: (work) => told(scopes.apply(work), { scopes: work.map(({ scope }) => scope) }),
    create: (address, scope) => told(scopes.create(address, scope), { scopes: [], tree: true }),
    async move(scope, to, expects, naming = []) {
      const { root } = await scopes.tree()
      const named = naming.flatMap((address) => nodeAt(root, address)?.id ?? [])
      return told(scopes.move(scope, to, expects, naming), { scopes: [scope, ...named], tree: true })
    },
    remove: (scope, expects, options) =>
      told(scopes.remove(scope, expects, options), { scopes: [scope], tree: true }),
  }

  const changes = (address: string, changed: () => void, wholeTree = false): (() => void) => {
    const hear = ({ data }: MessageEvent<unknown>) => {
      if (!isTabWrite(data)) return
      if (wholeTree) changed()
      else void concerns(data, address).then((isSo) => isSo && changed())
    }
    channel.addEventListener('message', hear)
    const stop = wholeTree ? landedHere.add(changed) : undefined
    return () => {
      channel.removeEventListener('message', hear)
      stop?.()
    }
  }

  /** Whether the scope at the address is among those written; so it is taken where that cannot be read. */
  async function concerns(write: TabWrite, address: string): Promise<boolean> {
    try {
      const node = nodeAt((await scopes.tree()).root, address)
      return node !== undefined && write.scopes.includes(node.id)
    } catch {
      return true
    }
  }

  return { scopes: telling, changes }
}
