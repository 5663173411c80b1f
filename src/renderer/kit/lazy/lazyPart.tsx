import { type ComponentType, type ReactNode, useEffect, useState } from 'react'

import { PartNotLoaded } from './PartNotLoaded.tsx'

/** A part of the screen whose script is fetched when it is first wanted. */
export type LazyPart<Props> = ComponentType<Props> & {
  /** Fetches it ahead, and answers when it has arrived. */
  preload: () => Promise<void>
}

export interface LazyOptions<Props> {
  fallback?: (props: Props) => ReactNode
  failed?: (props: Props, retry: () => void) => ReactNode
  /** Fetches it while the page has nothing to do. */
  warm?: boolean
}

type Standing = 'waiting' | 'again' | 'arrived' | 'failed'

const parts: { preload: () => Promise<void>; warm: boolean }[] = []

export function lazyPart<Props extends object>(
  load: () => Promise<ComponentType<Props>>,
  { fallback, failed, warm = false }: LazyOptions<Props> = {},
): LazyPart<Props> {
  let Part: ComponentType<Props> | undefined
  let loading: Promise<void> | undefined

  function preload(): Promise<void> {
    loading ??= fetchPart().catch((cause: unknown) => {
      loading = undefined
      throw cause
    })
    return loading
  }

  async function fetchPart() {
    Part = await load()
  }

  function Lazy(props: Props) {
    const [standing, setStanding] = useState<Standing>('waiting')
    const isAgain = standing === 'again'
    const fetches = (standing === 'waiting' || isAgain) && !Part
    useEffect(() => {
      if (!fetches) return
      let here = true
      const settle = (next: Standing) => () => {
        if (!here) return
        setStanding(next)
        if (next === 'failed' && isAgain) void reloadIfServed()
      }
      preload().then(settle('arrived'), settle('failed'))
      return () => {
        here = false
      }
    }, [fetches, isAgain])

    if (Part) return <Part {...props} />
    if (fetches) return fallback?.(props)
    if (standing !== 'failed') return null
    const retry = () => setStanding('again')
    return failed ? failed(props, retry) : <PartNotLoaded onRetry={retry} />
  }

  const part = Object.assign(Lazy, { preload })
  parts.push({ preload, warm })
  return part
}

/** Only Chromium asks again for a script that did not come once; in other browsers it takes a new page. */
async function reloadIfServed(): Promise<void> {
  // Asked as the browser would: a gateway answers also while the server behind it is away.
  const answer = await fetch(location.href, { cache: 'no-store' }).catch(() => undefined)
  if (!answer?.ok) return
  // The browser asks the person first where that would lose something.
  location.reload()
}

/** Fetches the warm parts, or all of them, one by one while the page has nothing to do. The answer stops that. */
export function warmLazyParts({ all = false } = {}): () => void {
  if (!('requestIdleCallback' in globalThis)) return () => {}
  const left = parts.filter(({ warm }) => all || warm)
  let stopped = false
  let asked = 0

  function warmNext() {
    const part = left.shift()
    if (!part || stopped) return
    asked = requestIdleCallback(() => void part.preload().then(warmNext, warmNext))
  }
  warmNext()
  return () => {
    stopped = true
    cancelIdleCallback(asked)
  }
}
