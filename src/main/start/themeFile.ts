import { join } from 'node:path'

import { isThemeMode, type ThemeMode } from '#shared/appCommands/appCommand.ts'
import { recordOf } from '#shared/files/jsonRecord.ts'
import { WINDOW_GROUNDS } from '#shared/windowGrounds.ts'

import { inTurn } from '../files/inTurn.ts'
import { readJson } from '../files/json.ts'
import { writeWhole } from '../files/writeWhole.ts'
import { log } from '../log/hostLog.ts'

const THEME_FILE = 'theme.json'

/** The theme that pages last reported, kept so that the next window begins in its colour. */
export class KeptTheme {
  readonly #file: string
  readonly #prefersDark: () => Promise<boolean>
  #mode: ThemeMode | undefined
  #isSystemDark = false

  constructor(userData: string, prefersDark: () => Promise<boolean>) {
    this.#file = join(userData, THEME_FILE)
    this.#prefersDark = prefersDark
  }

  async load(): Promise<void> {
    const [kept, isDark] = await Promise.all([readJson(this.#file), this.#prefersDark()])
    const { mode } = recordOf(kept)
    if (isThemeMode(mode)) this.#mode ??= mode
    this.#isSystemDark = isDark
  }

  get mode(): ThemeMode | undefined {
    return this.#mode
  }

  /** The colour of a window before its page has drawn. */
  get ground(): string {
    const isDark = this.#mode === 'dark' || (this.#mode !== 'light' && this.#isSystemDark)
    return WINDOW_GROUNDS[isDark ? 'dark' : 'light']
  }

  report(mode: ThemeMode): void {
    if (mode === this.#mode) return
    this.#mode = mode
    const write = () => writeWhole(this.#file, `${JSON.stringify({ mode })}\n`)
    inTurn(this.#file, write).catch((cause: unknown) =>
      log('settings', `could not write ${THEME_FILE}: ${String(cause)}`),
    )
  }
}
