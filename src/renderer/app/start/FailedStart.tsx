import CssBaseline from '@mui/material/CssBaseline'
import { ThemeProvider } from '@mui/material/styles'

import { formatDiagnostics } from '#renderer/host/diagnosticLines.ts'
import { ErrorBoundary } from '#renderer/kit/errors/ErrorBoundary.tsx'
import { LanguageProvider } from '#renderer/kit/language/LanguageProvider.tsx'
import { shellTheme } from '#renderer/kit/theme/shellTheme.ts'
import type { Shell } from '#renderer/shell/sources/shell.ts'
import { translator } from '#shared/words/translate.ts'

import { BootFailure } from './BootFailure.tsx'
import { firstLanguage } from './openedSource.ts'

interface FailedStartProps {
  error: unknown
  shell: Pick<Shell, 'diagnostics' | 'hostControls'>
  onStartFresh: () => void
}

/** The person's choices are not known here, except whether the page began light or dark. */
export function FailedStart({ shell, ...props }: FailedStartProps) {
  const language = firstLanguage()
  const look = document.documentElement.dataset['ground'] === 'dark' ? 'dark' : 'light'
  const s = translator(language)
  const { diagnostics, hostControls } = shell
  const controls = {
    reload: hostControls.reload,
    copyDiagnostics: () => hostControls.copyText(formatDiagnostics(diagnostics.recent())),
  }
  return (
    // A failure of this very page would have it drawn again, without end.
    <ErrorBoundary
      where="boot"
      diagnostics={diagnostics}
      controls={controls}
      fallback={<p role="alert">{s('shell.bootFailed')}</p>}
    >
      <ThemeProvider theme={shellTheme(look, language)}>
        <CssBaseline />
        <LanguageProvider language={language}>
          <BootFailure s={s} {...props} onReload={controls.reload} />
        </LanguageProvider>
      </ThemeProvider>
    </ErrorBoundary>
  )
}
