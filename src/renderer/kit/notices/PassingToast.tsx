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

import { onModals } from '../keys/modalUp.ts'
import type { ToastRecord } from './toastRecord.ts'
import { useHeardBefore } from './useHeardBefore.ts'

/** What lies behind an open dialog can neither be reached by key nor heard, so that notices stand in the last one. */
const frontmost = () => [...document.querySelectorAll('body > .kit-modal > [role="dialog"]')].at(-1)

interface ToastPlaceProps {
  /** The key of the notice that stands there. */
  notice: number | undefined
  urgent?: boolean
  children: ReactNode
}

export function ToastPlace(props: ToastPlaceProps) {
  const dialog = useSyncExternalStore(onModals, frontmost)
  const [heard, hear] = useState<number>()
  return createPortal(<LiveRegion {...props} heard={heard} hear={hear} />, dialog ?? document.body)
}

interface LiveRegionProps extends ToastPlaceProps {
  heard: number | undefined
  hear: (notice: number | undefined) => void
}

/** Stays on the page while it is empty, so that what comes into it is read out. It is drawn anew wherever it moves. */
function LiveRegion({ notice, urgent = false, heard, hear, children }: LiveRegionProps) {
  const isHeard = useHeardBefore(notice, heard, hear)
  return (
    <div role="status" aria-live={isHeard ? 'off' : urgent ? 'assertive' : 'polite'} className="kit-toasts">
      {children}
    </div>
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
