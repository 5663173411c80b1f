import { Component, type ErrorInfo, type ReactNode } from 'react'

import { PageDialog } from '../pages/PageDialog.tsx'
import { CrashPanel } from './CrashPanel.tsx'
import { type ProblemAction, ProblemOfferContext } from './problemOffer.ts'

export interface ErrorBoundaryProps {
  /** The part of the screen, as the diagnostics name it. */
  where: string
  diagnostics: {
    report: (report: { level: 'error'; where: string; message: string; cause: unknown }) => void
  }
  controls: CrashControls
  /** Stands in place of the crash panel; `null` leaves the part out. */
  fallback?: ReactNode
  /** The part is a page over the work, whose place the crash panel takes. */
  isPage?: boolean | undefined
  children: ReactNode
}

export interface CrashControls {
  reload: () => void
  /** Puts the recent diagnostics on the clipboard. */
  copyDiagnostics: () => Promise<void>
}

interface Tripped {
  error?: { readonly cause: unknown }
  offered?: ProblemAction | undefined
}

/** Keeps a failure while one part is drawn from taking the rest of the window with it. */
export class ErrorBoundary extends Component<ErrorBoundaryProps, Tripped> {
  static override contextType = ProblemOfferContext
  declare context: React.ContextType<typeof ProblemOfferContext>
  override state: Tripped = {}

  static getDerivedStateFromError(cause: unknown): Tripped {
    return { error: { cause } }
  }

  override componentDidCatch(cause: unknown, { componentStack }: ErrorInfo) {
    const { where, diagnostics, fallback } = this.props
    const place = componentStack ? ` in ${firstComponent(componentStack)}` : ''
    diagnostics.report({ level: 'error', where, message: `render threw${place}`.trimEnd(), cause })
    if (fallback === undefined) this.setState({ offered: this.context?.({ where, cause }) })
  }

  override render() {
    const { fallback, controls, isPage, children } = this.props
    const { error, offered } = this.state
    if (!error) return children
    if (fallback !== undefined) return fallback
    const panel = <CrashPanel cause={error.cause} offered={offered} controls={controls} />
    return isPage ? <PageDialog>{panel}</PageDialog> : panel
  }
}

function firstComponent(stack: string): string {
  const line = stack.split('\n').find((each) => each.trim() !== '') ?? ''
  return /^(?:(?:at|in) )?([^\s(]*)/.exec(line.trim())?.[1] ?? ''
}
