import { useEffect, useSyncExternalStore } from 'react'

import type { ThemeMode } from '#shared/appCommands/appCommand.ts'

import type { FrameStore } from '../frame/frameStore.ts'
import type { HostProps } from '../parts/appProps.ts'

interface HostFacts extends Pick<HostProps, 'onLanguage' | 'onScopeOpen' | 'onThemeMode'> {
  readonly isScopeOpen: boolean
  readonly frame: FrameStore
  readonly themeMode: ThemeMode
  readonly language: string
}

/** Tells the host what its menus depend on. */
export function useHostFacts(facts: HostFacts): void {
  const { isScopeOpen, frame, themeMode, language, onScopeOpen, onThemeMode, onLanguage } = facts
  const isBoardUp = useSyncExternalStore(frame.subscribe, () => {
    const { screen } = frame.get()
    return screen?.kind === 'workspace' && screen.boardUp === true
  })

  const picture = isScopeOpen && isBoardUp

  useEffect(() => onScopeOpen?.(isScopeOpen, { picture }), [onScopeOpen, isScopeOpen, picture])
  useEffect(() => onThemeMode?.(themeMode), [onThemeMode, themeMode])
  useEffect(() => onLanguage?.(language), [onLanguage, language])
}
