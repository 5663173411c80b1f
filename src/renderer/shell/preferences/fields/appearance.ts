/*
 * Types the fields for appearance and reads three of them from a record in which anything may
 * stand. Each reader takes the whole record, picks its own field and answers with a usable value,
 * so callers need no check.
 */
import { densityFrom, type ListDensity } from '#renderer/kit/list/listDensity.ts'
import { type ThemeMode, isThemeMode } from '#shared/appCommands/appCommand.ts'
import type { Language } from '#shared/words/languages.ts'

import type { StoredPreferences } from '../storedPreferences.ts'

export interface AppearanceFields {
  readonly language?: Language
  readonly themeMode?: ThemeMode
  readonly density?: ListDensity
  /** A percentage of `TEXT_SIZES`. */
  readonly textSize?: number
}

/** The sizes that `base.css` knows. */
export const TEXT_SIZES: readonly number[] = [80, 90, 100, 110, 125, 150, 175, 200]
export const DEFAULT_TEXT_SIZE = 100

export function readThemeMode({ themeMode }: StoredPreferences): ThemeMode {
  return isThemeMode(themeMode) ? themeMode : 'system'
}

export function readDensity({ density }: StoredPreferences): ListDensity {
  return densityFrom(density)
}

export function readTextSize({ textSize }: StoredPreferences): number {
  // Only an exact number from the list counts, without rounding to a neighbour: 110 stays 110,
  // while 95 or the text '110' gives 100.
  return TEXT_SIZES.find((size) => size === textSize) ?? DEFAULT_TEXT_SIZE
}
