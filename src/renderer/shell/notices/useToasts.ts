import { useCallback, useState } from 'react'

export type Severity = 'info' | 'success' | 'warning' | 'error'

export interface ToastAction {
  readonly label: string
  onClick(): void
}

export interface ToastUndo {
  onPress(): void
  /** Taken back by a second change, which others see too. */
  readonly shared?: boolean
  readonly shortcut?: string
}

/** The one notice at the foot of the window. */
export interface Toast {
  /** Counts up, so that a notice after another is told apart from the same one said again. */
  readonly key: number
  readonly message: string
  readonly severity: Severity
  /** How often the same was said again while it stood. */
  readonly repeats?: number
  readonly action?: ToastAction
  readonly undo?: ToastUndo
}

export type Notify = (
  message: string,
  severity?: Severity,
  offer?: ToastAction | { readonly undo: ToastUndo },
) => void

export interface Toasts {
  readonly toast?: Toast
  readonly open: boolean
  readonly notify: Notify
  readonly close: () => void
  /** The bar has finished closing. */
  readonly exited: () => void
}

interface Shown {
  readonly toast?: Toast
  readonly open: boolean
  readonly lastKey: number
}

export function useToasts(): Toasts {
  const [{ toast, open }, setShown] = useState<Shown>({ open: false, lastKey: 0 })

  const notify = useCallback<Notify>((message, severity = 'info', offer) => {
    setShown((shown) => withNotice(shown, { message, severity, ...toastOffer(offer) }))
  }, [])
  const close = useCallback(() => setShown((shown) => ({ ...shown, open: false })), [])
  const exited = useCallback(
    () => setShown((shown) => (shown.open ? shown : { open: false, lastKey: shown.lastKey })),
    [],
  )
  return { ...(toast && { toast }), open, notify, close, exited }
}

const toastOffer = (offer: Parameters<Notify>[2]): Pick<Toast, 'action' | 'undo'> => {
  if (!offer) return {}
  return 'undo' in offer ? { undo: offer.undo } : { action: offer }
}

function withNotice({ toast, open, lastKey }: Shown, notice: Omit<Toast, 'key'>): Shown {
  const isSaidAgain =
    open && toast?.message === notice.message && toast.severity === notice.severity && isPlain(toast)
  if (isSaidAgain && isPlain(notice)) {
    return { toast: { ...toast, repeats: (toast.repeats ?? 0) + 1 }, open, lastKey }
  }
  return { toast: { ...notice, key: lastKey + 1 }, open: true, lastKey: lastKey + 1 }
}

const isPlain = ({ action, undo }: Pick<Toast, 'action' | 'undo'>) => !action && !undo
