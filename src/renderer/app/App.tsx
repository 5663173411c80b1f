import CssBaseline from '@mui/material/CssBaseline'
import { ThemeProvider } from '@mui/material/styles'
import { useEffect, useMemo } from 'react'

import { ClosingSaving } from '#renderer/frame/bands/ClosingSaving.tsx'
import { firstRunUp } from '#renderer/frame/firstRun/firstRunUp.ts'
import { helpPlaceOf, useHelpKeys } from '#renderer/frame/keyboard/useHelpKeys.ts'
import { AppDialogs, AppNotices } from '#renderer/frame/layout/AppNotices.tsx'
import { DraftQuestion } from '#renderer/kit/drafts/DraftQuestion.tsx'
import { ProblemOfferContext } from '#renderer/kit/errors/problemOffer.ts'
import { LanguageProvider } from '#renderer/kit/language/LanguageProvider.tsx'
import { warmLazyParts } from '#renderer/kit/lazy/lazyPart.tsx'
import { DensityContext } from '#renderer/kit/list/listDensity.ts'
import { ToastBar } from '#renderer/kit/notices/ToastBar.tsx'
import { UnkeptContext } from '#renderer/shell/notKept/useUnkept.ts'
import type { AppProps } from '#renderer/shell/parts/appProps.ts'
import { SeamWidthsContext, useSeamWidths } from '#renderer/shell/preferences/useSeamWidths.ts'
import { useViewerKeeps, ViewerKeepProvider } from '#renderer/shell/preferences/useViewerKeeps.ts'

import { useFilled } from './parts/useFilled.ts'
import { useWatchedWrites } from './parts/useWatchedWrites.ts'
import { WindowScreen } from './screens/WindowScreen.tsx'
import { useShellParts } from './useShellParts.ts'

/** The root of every screen. It is mounted anew for each source. */
export function App(given: AppProps) {
  const { props, writes } = useWatchedWrites(given)
  const parts = useShellParts(props, writes.store)
  const { agent, commands, frame, host, services } = parts
  const { prefs, toasts, problem, reportKept, openWork } = services
  const { treeChanged } = parts.writes
  const { cannotKeep, sourceNeeded } = props.provider
  const seams = useSeamWidths(prefs)
  const keeps = useViewerKeeps(prefs)
  const { density: chosen, chooseDensity } = prefs
  const density = useMemo(() => [chosen, chooseDensity] as const, [chosen, chooseDensity])

  useFilled(writes.toldRef, {
    landed() {
      treeChanged()
      reportKept(true)
    },
    letGo: () => reportKept('letGo'),
  })
  useFilled(openWork, () => {
    frame.set({ workFocus: Date.now() })
    agent.setPanel('work')
  })
  useEffect(() => warmLazyParts(), [])
  const firstRun = firstRunUp(parts)
  const isFramed = !sourceNeeded && firstRun === 'no'
  useHelpKeys({
    ...commands.bus,
    framed: isFramed,
    hostMenu: parts.hostMenu,
    place: () => helpPlaceOf(isFramed ? agent.screenNow() : undefined, frame.get().tab),
  })

  return (
    <ThemeProvider theme={prefs.theme}>
      <CssBaseline />
      <LanguageProvider language={prefs.language}>
        <ProblemOfferContext value={problem}>
          <SeamWidthsContext value={seams}>
            <DensityContext value={density}>
              <ViewerKeepProvider value={keeps}>
                <UnkeptContext value={cannotKeep}>
                  <WindowScreen parts={parts} firstRun={firstRun} />
                  <AppNotices parts={parts} />
                  <AppDialogs parts={parts} />
                  <DraftQuestion />
                  <ClosingSaving
                    on={commands.bus.on}
                    leave={host.onLeaveAnyway}
                    keep={host.onKeepWriting}
                    send={writes.store.sendUnsent}
                  />
                  <ToastBar
                    toast={toasts.toast}
                    open={toasts.open}
                    onClose={toasts.close}
                    onExited={toasts.exited}
                  />
                </UnkeptContext>
              </ViewerKeepProvider>
            </DensityContext>
          </SeamWidthsContext>
        </ProblemOfferContext>
      </LanguageProvider>
    </ThemeProvider>
  )
}
