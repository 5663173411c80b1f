import { useEffect, useEffectEvent } from 'react'

import { useStrings } from '../language/useStrings.ts'
import { PassingToast, ToastPlace } from './PassingToast.tsx'
import type { ToastRecord } from './toastRecord.ts'

const TOAST_MS = 6000

export interface ToastProps {
  toast?: ToastRecord | undefined
  onClose: () => void
}

/** Says on a screen's own behalf what was just done there, and takes it back. */
export function Toast({ toast, ...given }: ToastProps) {
  return <ToastPlace notice={toast?.key}>{toast && <UndoToast toast={toast} {...given} />}</ToastPlace>
}

/** Goes as soon as a dialog opens: what it takes back may no longer be what the person sees. */
export function UndoToast({ toast, onClose }: ToastProps & { toast: ToastRecord }) {
  const { t } = useStrings()
  useDialogOpened(onClose)
  const { undo } = toast

  function takeBack() {
    onClose()
    undo?.onPress()
  }

  return (
    <PassingToast toast={toast} duration={TOAST_MS} onClose={onClose}>
      {undo && (
        <button type="button" onClick={takeBack}>
          {undo.shared ? t('kit.toast.putBack') : t('kit.toast.undo')}
        </button>
      )}
    </PassingToast>
  )
}

function useDialogOpened(opened: () => void) {
  const tell = useEffectEvent(opened)
  useEffect(() => {
    const watch = new MutationObserver((changes) => {
      if (changes.some(({ addedNodes }) => [...addedNodes].some(holdsDialog))) tell()
    })
    watch.observe(document.body, { childList: true })
    return () => watch.disconnect()
  }, [])
}

function holdsDialog(node: Node): boolean {
  if (!(node instanceof Element)) return false
  return node.matches('[role="dialog"]') || node.querySelector('[role="dialog"]') !== null
}
