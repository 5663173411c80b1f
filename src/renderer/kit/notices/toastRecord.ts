/** A short notice at the foot of the window. */
export interface ToastRecord {
  /** Counts up: every new notice has its own. */
  readonly key: number
  readonly message: string
  readonly severity?: 'info' | 'success' | 'warning' | 'error' | undefined
  /** How often the same was said again while it stood. */
  readonly repeats?: number | undefined
  readonly action?: { readonly label: string; readonly onClick: () => void } | undefined
  readonly undo?: ToastUndo | undefined
}

export interface ToastUndo {
  readonly onPress: () => void
  /** It is taken back by a second change, since others may have seen the first. */
  readonly shared?: boolean | undefined
}
