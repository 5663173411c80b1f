import { useCallback, useState } from 'react'

import type { ToastRecord, ToastUndo } from '#renderer/kit/notices/toastRecord.ts'

export type ToastAction = NonNullable<ToastRecord['action']>

export type Notify = (
  message: string,
  severity?: ToastRecord['severity'],
  offer?: ToastAction | { readonly undo: ToastUndo },
) => void

export interface Toasts {
  readonly toast?: ToastRecord
  readonly open: boolean
  readonly notify: Notify
  readonly close: () => void
  /**
   * Something was undone or redone in the open scope: what the notice tells as done may be just that. One with an undo
   * of its own stays, since it tells of what lies beyond the scope, and may be the only way back.
   */
  readonly turned: () => void
  /** The bar has finished closing. */
  readonly exited: () => void
}

interface Shown {
  readonly toast?: ToastRecord
  readonly open: boolean
  readonly lastKey: number
}

export function useToasts(): Toasts {
  const [{ toast, open }, setShown] = useState<Shown>({ open: false, lastKey: 0 })

  const notify = useCallback<Notify>((message, severity = 'info', offer) => {
    setShown((shown) => withNotice(shown, { message, severity, ...toastOffer(offer) }))
  }, [])
  const close = useCallback(() => setShown((shown) => ({ ...shown, open: false })), [])
  const turned = useCallback(
    () =>
      setShown((shown) => {
        const { severity, undo } = shown.toast ?? {}
        return severity === 'success' && !undo ? { ...shown, open: false } : shown
      }),
    [],
  )
  const exited = useCallback(
    () => setShown((shown) => (shown.open ? shown : { open: false, lastKey: shown.lastKey })),
    [],
  )
  return { ...(toast && { toast }), open, notify, close, turned, exited }
}

const toastOffer = (offer: Parameters<Notify>[2]): Pick<ToastRecord, 'action' | 'undo'> => {
  if (!offer) return {}
  return 'undo' in offer ? { undo: offer.undo } : { action: offer }
}

function withNotice({ toast, open, lastKey }: Shown, notice: Omit<ToastRecord, 'key'>): Shown {
  const isSaidAgain =
    open && toast?.message === notice.message && toast.severity === notice.severity && isPlain(toast)
  if (isSaidAgain && isPlain(notice)) {
    return { toast: { ...toast, repeats: (toast.repeats ?? 0) + 1 }, open, lastKey }
  }
  return { toast: { ...notice, key: lastKey + 1 }, open: true, lastKey: lastKey + 1 }
}

const isPlain = ({ action, undo }: Pick<ToastRecord, 'action' | 'undo'>) => !action && !undo
