import { useEffect, useSyncExternalStore } from 'react'

import type { ThemeMode } from '#shared/appCommands/appCommand.ts'

import type { FrameStore } from '../frame/frameStore.ts'
import type { HostCommands } from '../sources/shell.ts'

interface HostFacts {
  readonly host: Pick<HostCommands, 'reportLanguage' | 'reportScopeOpen' | 'reportTheme'> | undefined
  readonly isScopeOpen: boolean
  readonly frame: FrameStore
  readonly themeMode: ThemeMode
  readonly language: string
}

/** Tells the host what its menus depend on. */
export function useHostFacts(facts: HostFacts): void {
  const { host, isScopeOpen, frame, themeMode, language } = facts
  const isBoardUp = useSyncExternalStore(frame.subscribe, () => {
    const { screen } = frame.get()
    return screen?.kind === 'workspace' && screen.boardUp === true
  })

  const picture = isScopeOpen && isBoardUp

  useEffect(() => host?.reportScopeOpen(isScopeOpen, { picture }), [host, isScopeOpen, picture])
  useEffect(() => host?.reportTheme(themeMode), [host, themeMode])
  useEffect(() => host?.reportLanguage(language), [host, language])
}
