import './notices.css'
import {
  type CSSProperties,
  type ReactNode,
  useEffect,
  useEffectEvent,
  useState,
  useSyncExternalStore,
} from 'react'
import { createPortal } from 'react-dom'

import { afterFreeTime } from '#shared/afterFreeTime.ts'

import type { ToastRecord } from './toastRecord.ts'

/** What lies behind an open dialog can neither be reached by key nor heard, so that notices stand in the last one. */
const frontmost = () => [...document.querySelectorAll('body > .kit-modal > [role="dialog"]')].at(-1)

function watchDialogs(changed: () => void) {
  const watch = new MutationObserver(changed)
  watch.observe(document.body, { childList: true })
  return () => watch.disconnect()
}

/** Stays on the page while it is empty, so that what comes into it is read out. */
export function ToastPlace({ urgent = false, children }: { urgent?: boolean; children: ReactNode }) {
  const dialog = useSyncExternalStore(watchDialogs, frontmost)
  return createPortal(
    <div role="status" aria-live={urgent ? 'assertive' : 'polite'} className="kit-toasts">
      {children}
    </div>,
    dialog ?? document.body,
  )
}

export interface PassingToastProps {
  toast: ToastRecord
  /** Milliseconds, counted anew from the last thing said, and from when the person has done with it. */
  duration: number
  onClose: () => void
  style?: CSSProperties
  children: ReactNode
}

export function PassingToast({ toast, duration, onClose, style, children }: PassingToastProps) {
  const [pointed, setPointed] = useState(false)
  const [focused, setFocused] = useState(false)
  const held = pointed || focused
  const { key, message, repeats } = toast
  const close = useEffectEvent(onClose)
  useEffect(() => {
    if (held) return
    return afterFreeTime(duration, () => close())
  }, [held, key, message, repeats, duration])

  return (
    <div
      className="kit-toast"
      style={style}
      onPointerEnter={() => setPointed(true)}
      onPointerLeave={() => setPointed(false)}
      onFocus={() => setFocused(true)}
      onBlur={() => setFocused(false)}
    >
      <span>{message}</span>
      {children}
    </div>
  )
}
