import type { Theme } from '@mui/material/styles'
import { useCallback, useLayoutEffect, useMemo, useState, useSyncExternalStore } from 'react'

import type { ListDensity } from '#renderer/kit/list/listDensity.ts'
import { shellTheme } from '#renderer/kit/theme/shellTheme.ts'
import type { AccentShades } from '#renderer/kit/theme/tokenVariables.ts'
import { same } from '#renderer/model/lists/sameData.ts'
import type { TextSizeStep, ThemeMode } from '#shared/appCommands/appCommand.ts'
import { detectBrowserLanguage, type Language, readLanguage } from '#shared/words/languages.ts'

import { useLatest } from '../places/useLatest.ts'
import { type EditorPreferences, mergePreferences } from './editorPreferences.ts'
import {
  type AppearanceFields,
  DEFAULT_TEXT_SIZE,
  readDensity,
  readTextSize,
  readThemeMode,
  TEXT_SIZES,
} from './fields/appearance.ts'
import { keptPreferences, type KeptPreferences } from './keptPreferences.ts'
import type { PreferencesChange, PreferencesPatch, PreferencesStore } from './preferences.ts'
import { preferencesFrom, type StoredPreferences } from './storedPreferences.ts'
import { usePrinting } from './usePrinting.ts'

interface Given {
  readonly store: PreferencesStore
  /** What the store read before the first drawing. */
  readonly initial: unknown
  readonly onWriteFailed: (cause: unknown) => void
  readonly browserLanguages?: readonly string[] | string | undefined
  readonly accent?: AccentShades | undefined
}

export interface ShellPreferences {
  /** From which the board editor reads its settings: as read at the start, or as it saved them since. */
  readonly preferences: StoredPreferences
  readonly language: Language
  readonly themeMode: ThemeMode
  readonly theme: Theme
  readonly density: ListDensity
  readonly textSize: number
  readonly savePreferences: (editor: EditorPreferences) => void
  readonly chooseLanguage: (language: Language) => void
  readonly chooseDensity: (density: ListDensity) => void
  readonly chooseTextSize: (size: number) => void
  readonly moveTextSize: (how: TextSizeStep) => void
  readonly chooseTheme: (mode: ThemeMode) => void
  readonly writePreference: KeptPreferences['write']
  readonly readPreferences: KeptPreferences['read']
}

/** For choices that a screen reads and writes by itself. */
export type PreferenceAccess = Pick<ShellPreferences, 'readPreferences' | 'writePreference'>

/** What the person chose for themselves: in force at once, and kept beside what other tabs keep. */
export function useShellPreferences(given: Given): ShellPreferences {
  const { initial, browserLanguages = 'en', accent } = given
  const [first] = useState(() => preferencesFrom(initial))
  const latest = useLatest(given)
  const [kept] = useState(() =>
    keptPreferences(given.store, first, (cause) => latest.current.onWriteFailed(cause)),
  )

  const [language, chooseLanguage] = useChosen(
    kept,
    'language',
    () => readLanguage(first) ?? detectBrowserLanguage(browserLanguages),
  )
  const [themeMode, chooseMode] = useChosen(kept, 'themeMode', () => readThemeMode(first))
  const [density, chooseDensity] = useChosen(kept, 'density', () => readDensity(first))
  const [textSize, chooseTextSize] = useChosen(kept, 'textSize', () => readTextSize(first))
  const [preferences, setPreferences] = useState(first)

  useRootAttributes(language, density, textSize)
  const look = useLook(themeMode)
  const theme = useMemo(() => shellTheme(look, language, { accent }), [look, language, accent])

  const now = useLatest({ preferences, themeMode, textSize })
  const chooseTheme = useCallback(
    (mode: ThemeMode) => {
      if (mode !== now.current.themeMode) chooseMode(mode)
    },
    [chooseMode, now],
  )
  const moveTextSize = useCallback(
    (how: TextSizeStep) => {
      const next = nextTextSize(now.current.textSize, how)
      if (next !== now.current.textSize) chooseTextSize(next)
    },
    [chooseTextSize, now],
  )
  const savePreferences = useCallback(
    (editor: EditorPreferences) => {
      const before = mergePreferences(now.current.preferences)
      setPreferences({ ...editor })
      if (!same(before, editor)) void kept.write(changedSettings(before, editor))
    },
    [kept, now],
  )

  return {
    preferences,
    language,
    themeMode,
    theme,
    density,
    textSize,
    savePreferences,
    chooseLanguage,
    chooseDensity,
    chooseTextSize,
    moveTextSize,
    chooseTheme,
    writePreference: kept.write,
    readPreferences: kept.read,
  }
}

/** One choice of the person: what is in force, and a setter that also writes its own field. */
function useChosen<Field extends 'language' | 'themeMode' | 'density' | 'textSize'>(
  kept: KeptPreferences,
  field: Field,
  first: () => NonNullable<AppearanceFields[Field]>,
) {
  const [value, setValue] = useState(first)
  const choose = useCallback(
    (next: NonNullable<AppearanceFields[Field]>) => {
      setValue(() => next)
      void kept.write({ [field]: next } as PreferencesPatch)
    },
    [kept, field],
  )
  return [value, choose] as const
}

const TIDY_FIELDS = ['tidyOptions', 'groupTidyOptions'] as const

/** Only what changed in this window: the rest may have been chosen anew in another. */
function changedSettings(before: EditorPreferences, after: EditorPreferences): PreferencesChange {
  return (stored) => {
    const kept = mergePreferences(stored)
    const tidy = TIDY_FIELDS.map((field) => [
      field,
      { ...kept[field], ...changedFields(before[field], after[field]) },
    ])
    return changedFields(kept, { ...kept, ...changedFields(before, after), ...Object.fromEntries(tidy) })
  }
}

function changedFields<Fields extends object>(before: Fields, after: Fields): Partial<Fields> {
  const changed = Object.entries(after).filter(
    ([field, value]) => !same(before[field as keyof Fields], value),
  )
  return Object.fromEntries(changed) as Partial<Fields>
}

function nextTextSize(size: number, how: TextSizeStep): number {
  if (how === 'default') return DEFAULT_TEXT_SIZE
  const at = TEXT_SIZES.indexOf(size) + (how === 'larger' ? 1 : -1)
  return TEXT_SIZES[at] ?? size
}

/** Styles and canvases read the person's choices on the root of the page. */
function useRootAttributes(language: Language, density: ListDensity, textSize: number): void {
  useLayoutEffect(() => {
    const root = document.documentElement
    root.lang = language
    root.dataset['density'] = density
    root.dataset['textSize'] = String(textSize)
  }, [language, density, textSize])
}

const DARK_SYSTEM = '(prefers-color-scheme: dark)'
const SYSTEM_COLOURS = '(forced-colors: active)'

function useLook(mode: ThemeMode): 'light' | 'dark' {
  const isSystemDark = useMedia(DARK_SYSTEM)
  // The system sets the ground then, and what it leaves us to colour must be seen on that.
  const isSystemAsked = useMedia(SYSTEM_COLOURS) || mode === 'system'
  const isPrinting = usePrinting()
  if (isPrinting) return 'light'
  if (isSystemAsked) return isSystemDark ? 'dark' : 'light'
  return mode
}

const useMedia = (query: string) => useSyncExternalStore(watchSystem, () => matchMedia(query).matches)

function watchSystem(listener: () => void): () => void {
  const queries = [DARK_SYSTEM, SYSTEM_COLOURS].map((query) => matchMedia(query))
  for (const query of queries) query.addEventListener('change', listener)
  return () => {
    for (const query of queries) query.removeEventListener('change', listener)
  }
}
