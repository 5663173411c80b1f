import type { SourceDescriptor } from '#renderer/shell/sources/providerParts.ts'
import { listeners } from '#shared/listeners.ts'

import type { HostedInside } from './hostedInside.ts'

export interface CurrentSource {
  opened(inside: HostedInside): void
  /** The frame shows this source now. One that was shown before and no longer is gets closed. */
  seen(source: SourceDescriptor): void
  /** The opened source, while the frame shows it. */
  connected(): HostedInside | undefined
  held(): HostedInside | undefined
  onChange(listener: () => void): () => void
}

export interface CurrentSourceSettings {
  readonly kind: string
  /** The next start is to open no server. */
  forget(): void
}

/** Which shared work is open in this page. The frame asks while it draws, so whatever follows comes later. */
export function currentSource({ kind, forget }: CurrentSourceSettings): CurrentSource {
  const changed = listeners()
  let held: HostedInside | undefined
  let isShown = false
  let before: string | undefined

  function hold(next: HostedInside | undefined) {
    const left = held
    held = next
    isShown = false
    queueMicrotask(() => {
      left?.close()
      changed.tell()
    })
  }

  return {
    opened(inside) {
      if (inside !== held) hold(inside)
    },
    seen({ provider, key }) {
      const isAnother = before !== undefined && before !== provider
      before = provider
      if (isAnother && provider === 'folder') queueMicrotask(forget)

      const isOurs = held !== undefined && provider === kind && key === held.environment
      if (isOurs === isShown) return
      if (!isOurs) return hold(undefined)
      isShown = true
      return queueMicrotask(changed.tell)
    },
    connected: () => (isShown ? held : undefined),
    held: () => held,
    onChange: changed.add,
  }
}
