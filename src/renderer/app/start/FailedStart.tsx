import CssBaseline from '@mui/material/CssBaseline'
import { ThemeProvider } from '@mui/material/styles'

import { LanguageProvider } from '#renderer/kit/language/LanguageProvider.tsx'
import { shellTheme } from '#renderer/kit/theme/shellTheme.ts'
import { translator } from '#shared/words/translate.ts'

import { BootFailure } from './BootFailure.tsx'
import { browserLanguage } from './openedSource.ts'

interface FailedStartProps {
  error: unknown
  onStartFresh: () => void
  onReload: () => void
}

/** The person's choices are not known here, except whether the page began light or dark. */
export function FailedStart(props: FailedStartProps) {
  const language = browserLanguage()
  const look = document.documentElement.dataset['ground'] === 'dark' ? 'dark' : 'light'
  return (
    <ThemeProvider theme={shellTheme(look, language)}>
      <CssBaseline />
      <LanguageProvider language={language}>
        <BootFailure s={translator(language)} {...props} />
      </LanguageProvider>
    </ThemeProvider>
  )
}
