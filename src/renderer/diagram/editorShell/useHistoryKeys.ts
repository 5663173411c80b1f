/*
 * Listens for keys on the whole document while a surface is set and the host brings no commands of
 * its own. A press that belongs to the surface is matched against the chords, and the chord names
 * the session method to call.
 */
import { useEffect, useState } from 'react'

import { type Chord, detectPlatform, matchEvent } from '#renderer/kit/keys/chords.ts'
import { isEditableTarget, isShortcutIgnoredTarget } from '#renderer/kit/keys/keyTargets.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

const HISTORY_CHORDS = [
  { keys: ['Mod', 'z'], act: 'undo' },
  { keys: ['Mod', 'Shift', 'z'], act: 'redo' },
  { keys: ['Mod', 'y'], act: 'redo' },
] as const satisfies readonly (Chord & { readonly act: 'redo' | 'undo' })[]

/**
 * Undo and redo by keys where there is no board, unless the menu of the window answers them. Answers the setter for the
 * element in which they hold.
 */
export function useHistoryKeys(): (surface: HTMLElement | null) => void {
  const { hostCommands } = useShell()
  // Read at the time of the press, so the listener sees the current session without being
  // registered again.
  const latest = useLatest(useScopeSession())
  const [surface, setSurface] = useState<HTMLElement | null>(null)

  useEffect(() => {
    if (!surface || hostCommands) return undefined
    const platform = detectPlatform()
    const press = (event: KeyboardEvent) => {
      const now = latest.current
      if (now.readOnly || !isSurfaces(event.target, surface)) return
      const chord = HISTORY_CHORDS.find((each) => matchEvent(event, each, platform))
      if (!chord) return
      event.preventDefault()
      now[chord.act]()
    }
    // Capturing lets it run before handlers further down the tree; removal needs the same flag.
    document.addEventListener('keydown', press, true)
    return () => document.removeEventListener('keydown', press, true)
  }, [surface, hostCommands, latest])

  return setSurface
}

function isSurfaces(target: EventTarget | null, surface: HTMLElement): boolean {
  if (!surface.isConnected || isEditableTarget(target) || isShortcutIgnoredTarget(target)) return false
  if (target instanceof Node && surface.contains(target)) return true
  // With nothing focused, keys arrive at the body. They count only while the surface has boxes,
  // which an element under `display: none` lacks.
  const isNowhere = !target || target === document || target === document.body
  return isNowhere && surface.getClientRects().length > 0
}
