import { formatDiagnostics } from '#renderer/host/diagnosticLines.ts'
import type { CrashControls } from '#renderer/kit/errors/ErrorBoundary.tsx'
import type { AppProps } from '#renderer/shell/parts/appProps.ts'

/** What a person can do where a part of the screen has failed. */
export function crashControls({
  diagnostics,
  hostControls,
}: Pick<AppProps, 'diagnostics' | 'hostControls'>): CrashControls {
  return {
    reload: () => hostControls.reload(),
    copyDiagnostics: () => hostControls.copyText(formatDiagnostics(diagnostics.recent())),
  }
}
