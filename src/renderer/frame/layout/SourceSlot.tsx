import type { ReactNode } from 'react'

import { formatDiagnostics } from '#renderer/host/diagnosticLines.ts'
import { ErrorBoundary } from '#renderer/kit/errors/ErrorBoundary.tsx'
import { LanguageProvider } from '#renderer/kit/language/LanguageProvider.tsx'

import type { FrameGiven } from '../frameParts.ts'

interface SourceSlotProps {
  readonly parts: Pick<FrameGiven, 'props' | 'services'>
  /** The slot, as the diagnostics name it. */
  readonly where: string
  /** Stands in place of what fails; mostly nothing. */
  readonly fallback?: ReactNode
  readonly children: ReactNode
}

/** Where a source draws a part of its own. One that fails takes nothing else of the window with it. */
export function SourceSlot({ parts, where, fallback = null, children }: SourceSlotProps) {
  const { diagnostics, hostControls } = parts.props
  const controls = {
    reload: () => hostControls.reload(),
    copyDiagnostics: () => hostControls.copyText(formatDiagnostics(diagnostics.recent())),
  }
  return (
    <ErrorBoundary where={where} diagnostics={diagnostics} controls={controls} fallback={fallback}>
      <LanguageProvider language={parts.services.prefs.language}>{children}</LanguageProvider>
    </ErrorBoundary>
  )
}
