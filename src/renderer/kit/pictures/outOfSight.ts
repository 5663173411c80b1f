import { useEffect, useEffectEvent, useState } from 'react'

/** Frames older than this mean that nobody sees the window. */
const STALLED_MS = 1500
const TICK_MS = 500

/** Tells when nobody sees the window any more, also where the platform only stops drawing it. The answer ends the watch. */
export function watchOutOfSight(told: { gone(): void; back(): void }, stalledMs = STALLED_MS): () => void {
  let isOut = false
  const settle = (out: boolean) => {
    if (out === isOut) return
    isOut = out
    if (out) told.gone()
    else told.back()
  }
  const look = () => settle(document.hidden)

  const drawsFrames = typeof requestAnimationFrame === 'function'
  let lastFrame = performance.now()
  let lastTick = lastFrame
  let frame = 0
  const onFrame = () => {
    lastFrame = performance.now()
    if (!document.hidden) settle(false)
    frame = requestAnimationFrame(onFrame)
  }
  const tick = setInterval(() => {
    const now = performance.now()
    // Where the ticks are late as well, the page is merely busy.
    if (drawsFrames && now - lastFrame > stalledMs && now - lastTick < stalledMs) settle(true)
    lastTick = now
  }, TICK_MS)

  document.addEventListener('visibilitychange', look)
  if (drawsFrames) frame = requestAnimationFrame(onFrame)
  look()
  return () => {
    document.removeEventListener('visibilitychange', look)
    clearInterval(tick)
    if (drawsFrames) cancelAnimationFrame(frame)
  }
}

/** Whether nobody sees the window while something waits for it. The window's title then says so, and the system too. */
export function useOutOfSight(working: boolean, { title, body }: { title: string; body: string }): boolean {
  const [isOut, setIsOut] = useState(false)
  const call = useEffectEvent(() => callBack(title, body))
  useEffect(() => {
    if (!working) return
    let letGo = () => {}
    const stop = watchOutOfSight({
      gone() {
        setIsOut(true)
        letGo = call()
      },
      back() {
        setIsOut(false)
        letGo()
      },
    })
    return () => {
      stop()
      letGo()
      setIsOut(false)
    }
  }, [working])
  return isOut
}

function callBack(title: string, body: string): () => void {
  const before = document.title
  document.title = title
  const notice = systemNotice(title, body)
  return () => {
    if (document.title === title) document.title = before
    notice?.close()
  }
}

function systemNotice(title: string, body: string): Notification | undefined {
  if (typeof Notification === 'undefined' || Notification.permission !== 'granted') return undefined
  try {
    return new Notification(title, { body })
  } catch {
    // Some platforms let only service workers show one.
    return undefined
  }
}
