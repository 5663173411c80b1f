import type { ReactNode } from 'react'

import { formatDiagnostics } from '#renderer/host/diagnosticLines.ts'
import { ErrorBoundary } from '#renderer/kit/errors/ErrorBoundary.tsx'

import { useShell } from '../sources/useShell.ts'

interface ShellBoundaryProps {
  /** The part of the screen, as the diagnostics name it. */
  readonly where: string
  /** Stands in place of what failed; without it a panel offers to load the page again. */
  readonly fallback?: ReactNode
  /** The part is a page over the work, whose place the panel takes. */
  readonly isPage?: boolean
  readonly children: ReactNode
}

/** Keeps a failure of one part of the screen to itself, and notes it in the diagnostics of this page. */
export function ShellBoundary({ where, fallback, isPage, children }: ShellBoundaryProps) {
  const { diagnostics, hostControls } = useShell()
  const controls = {
    reload: () => hostControls.reload(),
    copyDiagnostics: () => hostControls.copyText(formatDiagnostics(diagnostics.recent())),
  }
  return (
    <ErrorBoundary
      where={where}
      diagnostics={diagnostics}
      controls={controls}
      fallback={fallback}
      isPage={isPage}
    >
      {children}
    </ErrorBoundary>
  )
}
