import './app.css'
import { useEffect } from 'react'

import { ClosingSaving } from '#renderer/frame/bands/ClosingSaving.tsx'
import { firstRunUp } from '#renderer/frame/firstRun/firstRunUp.ts'
import { helpPlaceOf, useHelpKeys } from '#renderer/frame/keyboard/useHelpKeys.ts'
import { AppDialogs, AppNotices } from '#renderer/frame/layout/AppNotices.tsx'
import { DraftQuestion } from '#renderer/kit/dialogs/DraftQuestion.tsx'
import { warmLazyParts } from '#renderer/kit/lazy/lazyPart.tsx'
import { ToastBar } from '#renderer/kit/notices/ToastBar.tsx'
import { choose } from '#renderer/shell/frame/usePlace.ts'
import type { AppProps } from '#renderer/shell/parts/appProps.ts'
import { ShellBoundary } from '#renderer/shell/window/ShellBoundary.tsx'

import { AppContexts } from './AppContexts.tsx'
import { useFilled } from './parts/useFilled.ts'
import { useWatchedWrites } from './parts/useWatchedWrites.ts'
import { AppScreen } from './screens/AppScreen.tsx'
import { WindowScreen } from './screens/WindowScreen.tsx'
import { useShellParts } from './useShellParts.ts'

/** The root of every screen. It is mounted anew for each source. */
export function App(given: AppProps) {
  const { props, writes } = useWatchedWrites(given)
  const { parts, organisation, questions } = useShellParts(props, writes.store)
  const { commands, frame, services } = parts
  const { toasts, reportKept, openWork, s } = services
  const { treeChanged } = parts.writes
  const { refresh: readPeople } = parts.people

  useFilled(writes.toldRef, {
    landed() {
      treeChanged()
      void readPeople()
      const { screen } = frame.get()
      const isScopeSaved = screen?.kind !== 'workspace' || !screen.saveFailed
      if (writes.store.list().length > 0 || !isScopeSaved) return
      // Takes the place of the notice of the refusal, which stands until then.
      reportKept('letGo')
      toasts.notify(s('shell.keptAgain'), 'success')
    },
    letGo: () => reportKept('letGo'),
  })
  useFilled(openWork, () => {
    frame.set({ workFocus: Date.now() })
    choose(frame, { panel: 'work' })
  })
  // The scripts of later screens are fetched once the first one has all it needs.
  const { listed } = parts.organisation
  useEffect(() => (listed ? warmLazyParts() : undefined), [listed])

  const firstRun = firstRunUp(props, parts)
  const framed = !props.sourceNeeded && firstRun === 'no'
  const place = () => helpPlaceOf(framed ? frame.get().place : undefined)
  const { hostCommands } = props
  useHelpKeys({ ...commands.bus, framed, hostMenu: hostCommands !== undefined, place })

  return (
    <AppContexts shell={props} parts={parts}>
      <div className="app">
        <div className="app__screen">
          <ShellBoundary where="app">
            <WindowScreen firstRun={firstRun}>
              <AppScreen home={organisation} />
            </WindowScreen>
          </ShellBoundary>
        </div>
        <AppNotices />
      </div>
      {questions}
      <AppDialogs />
      <DraftQuestion />
      <ClosingSaving
        on={commands.bus.on}
        leave={hostCommands?.leaveAnyway}
        keep={hostCommands?.keepWriting}
        send={writes.store.sendUnsent}
      />
      <ToastBar toast={toasts.toast} open={toasts.open} onClose={toasts.close} onExited={toasts.exited} />
    </AppContexts>
  )
}
