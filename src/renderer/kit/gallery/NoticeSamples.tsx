/*
 * Shows four toasts, each held open by its props: a plain one, one with undo, an error with an
 * action and a warning.
 */
import type { ReactNode } from 'react'

import { ToastBar } from '../notices/ToastBar.tsx'
import type { ToastRecord } from '../notices/toastRecord.ts'

const ignore = () => {}
/**
 * One fixed `key` is enough because each sample renders a single toast; `Omit` keeps callers from
 * passing their own.
 */
const shown = (toast: Omit<ToastRecord, 'key'>): ReactNode => (
  <ToastBar open toast={{ key: 1, ...toast }} onClose={ignore} onExited={ignore} />
)

export const ToastsUndo = () => shown({ message: 'Letter press was taken away', undo: { onPress: ignore } })

export const ToastsInfo = () => shown({ message: 'Mira opened this board' })

export const ToastsError = () =>
  shown({
    severity: 'error',
    message:
      'The folder cannot be written: it is on a drive that is no longer there. Your changes wait here.',
    action: { label: 'Show the folder', onClick: ignore },
  })

export const ToastsWarning = () => shown({ severity: 'warning', message: 'Two lines have no end' })
