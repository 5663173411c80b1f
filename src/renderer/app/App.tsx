import './app.css'
import { useEffect } from 'react'

import { ClosingSaving } from '#renderer/frame/bands/ClosingSaving.tsx'
import { firstRunUp } from '#renderer/frame/firstRun/firstRunUp.ts'
import { helpPlaceOf, useHelpKeys } from '#renderer/frame/keyboard/useHelpKeys.ts'
import { AppDialogs, AppNotices } from '#renderer/frame/layout/AppNotices.tsx'
import { isThere } from '#renderer/frame/notYet.ts'
import { DraftQuestion } from '#renderer/kit/drafts/DraftQuestion.tsx'
import { warmLazyParts } from '#renderer/kit/lazy/lazyPart.tsx'
import { ToastBar } from '#renderer/kit/notices/ToastBar.tsx'
import { choose } from '#renderer/shell/frame/usePlace.ts'
import type { AppProps } from '#renderer/shell/parts/appProps.ts'

import { AppContexts } from './AppContexts.tsx'
import { useFilled } from './parts/useFilled.ts'
import { useWatchedWrites } from './parts/useWatchedWrites.ts'
import { WindowScreen } from './screens/WindowScreen.tsx'
import { useShellParts } from './useShellParts.ts'

/** The root of every screen. It is mounted anew for each source. */
export function App(given: AppProps) {
  const { props, writes } = useWatchedWrites(given)
  const parts = useShellParts(props, writes.store)
  const { commands, frame, host, services } = parts
  const { toasts, reportKept, openWork } = services
  const { treeChanged } = parts.writes
  const { refresh: readPeople } = parts.people

  useFilled(writes.toldRef, {
    landed() {
      treeChanged()
      void readPeople()
      reportKept(true)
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

  const firstRun = firstRunUp(parts)
  const framed = !props.provider.sourceNeeded && firstRun === 'no'
  const place = () => helpPlaceOf(framed ? frame.get().place : undefined)
  const leadsOn = (command: string) => isThere(parts, command)
  useHelpKeys({ ...commands.bus, framed, hostMenu: parts.hostMenu, leadsOn, place })

  return (
    <AppContexts
      services={services}
      bus={commands.bus}
      people={parts.people}
      cannotKeep={props.provider.cannotKeep}
    >
      <div className="app">
        <div className="app__screen">
          <WindowScreen parts={parts} firstRun={firstRun} />
        </div>
        <AppNotices parts={parts} />
      </div>
      <AppDialogs parts={parts} />
      <DraftQuestion />
      <ClosingSaving
        on={commands.bus.on}
        leave={host.onLeaveAnyway}
        keep={host.onKeepWriting}
        send={writes.store.sendUnsent}
      />
      <ToastBar toast={toasts.toast} open={toasts.open} onClose={toasts.close} onExited={toasts.exited} />
    </AppContexts>
  )
}
