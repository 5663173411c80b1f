import type { HttpCommandChannel } from './httpCommandChannel.ts'

/** Tells the channel when the network, or the person looking at the page, goes and comes back. Answers how to stop. */
export function reconnectWhenBack({
  backNow,
  networkGone,
  lookedAway,
}: Pick<HttpCommandChannel, 'backNow' | 'networkGone'> & { lookedAway(): void }): () => void {
  const leaving = new AbortController()
  const { signal } = leaving
  window.addEventListener('online', backNow, { signal })
  window.addEventListener('offline', networkGone, { signal })
  document.addEventListener(
    'visibilitychange',
    () => {
      if (document.visibilityState === 'visible') backNow()
      else lookedAway()
    },
    { signal },
  )
  return () => leaving.abort()
}
