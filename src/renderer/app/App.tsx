import CssBaseline from '@mui/material/CssBaseline'
import { ThemeProvider } from '@mui/material/styles'

import { formatDiagnostics } from '#renderer/host/diagnosticLines.ts'
import { DraftQuestion } from '#renderer/kit/drafts/DraftQuestion.tsx'
import { ErrorBoundary } from '#renderer/kit/errors/ErrorBoundary.tsx'
import { ProblemOfferContext } from '#renderer/kit/errors/problemOffer.ts'
import { LanguageProvider } from '#renderer/kit/language/LanguageProvider.tsx'
import { ToastBar } from '#renderer/kit/notices/ToastBar.tsx'
import { ShareLinkDialog } from '#renderer/kit/prompts/ShareLinkDialog.tsx'
import { FrameStoreContext } from '#renderer/shell/frame/useFrameFacts.ts'
import { UnkeptContext } from '#renderer/shell/notKept/useUnkept.ts'
import type { AppProps } from '#renderer/shell/parts/appProps.ts'
import { SeamWidthsContext, useSeamWidths } from '#renderer/shell/preferences/useSeamWidths.ts'
import { useViewerKeeps, ViewerKeepProvider } from '#renderer/shell/preferences/useViewerKeeps.ts'

import { useClosing } from './parts/useClosing.ts'
import { useFilled } from './parts/useFilled.ts'
import { useWatchedWrites } from './parts/useWatchedWrites.ts'
import { PlainFrame } from './screens/PlainFrame.tsx'
import { SourceNotices } from './screens/SourceNotices.tsx'
import { WaysIn } from './screens/WaysIn.tsx'
import { useShellParts } from './useShellParts.ts'

/** The root of every screen. It is mounted anew for each source. */
export function App(given: AppProps) {
  const { props, writes } = useWatchedWrites(given)
  const parts = useShellParts(props, writes.store)
  const { services, frame, share, writes: tree } = parts
  const { prefs, toasts, problem, reportKept, openWork } = services
  const seams = useSeamWidths(prefs)
  const keeps = useViewerKeeps(prefs)
  const { diagnostics, hostControls, provider } = props

  useFilled(writes.toldRef, {
    landed() {
      tree.treeChanged()
      reportKept(true)
    },
    letGo: () => reportKept('letGo'),
  })
  useFilled(openWork, () => {
    frame.set({ workFocus: Date.now() })
    parts.agent.setPanel('work')
  })
  useClosing(parts.commands.bus, parts.host, writes.store)

  const controls = {
    reload: hostControls.reload,
    copyDiagnostics: () => hostControls.copyText(formatDiagnostics(diagnostics.recent())),
  }

  return (
    <ThemeProvider theme={prefs.theme}>
      <CssBaseline />
      <LanguageProvider language={prefs.language}>
        <ProblemOfferContext value={problem}>
          <SeamWidthsContext value={seams}>
            <ViewerKeepProvider value={keeps}>
              <UnkeptContext value={provider.cannotKeep}>
                <ErrorBoundary where="app" diagnostics={diagnostics} controls={controls}>
                  {provider.sourceNeeded ? (
                    <WaysIn ways={parts.provider.offered} />
                  ) : (
                    <FrameStoreContext value={frame}>
                      <PlainFrame parts={parts} />
                    </FrameStoreContext>
                  )}
                </ErrorBoundary>
                <SourceNotices parts={parts} />
                <ShareLinkDialog
                  answer={share.answer}
                  onCopy={share.copy}
                  onClose={share.close}
                  example={props.visiting !== undefined}
                />
                <DraftQuestion />
                <ToastBar
                  toast={toasts.toast}
                  open={toasts.open}
                  onClose={toasts.close}
                  onExited={toasts.exited}
                />
              </UnkeptContext>
            </ViewerKeepProvider>
          </SeamWidthsContext>
        </ProblemOfferContext>
      </LanguageProvider>
    </ThemeProvider>
  )
}
