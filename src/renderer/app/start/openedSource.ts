import { browserStorage } from '#renderer/host/browserStorage.ts'
import { organisationHoldsWork } from '#renderer/model/repositories/readScopes.ts'
import { preferencesIn } from '#renderer/shell/preferences/webStoragePreferences.ts'
import { openSource } from '#renderer/shell/sources/openSource.ts'
import { overSource, type Shell, withDesktopDrawing } from '#renderer/shell/sources/shell.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { detectBrowserLanguage, readLanguage } from '#shared/words/languages.ts'
import { translator } from '#shared/words/translate.ts'

import { pageLocation, type BootState, report, type Way } from './bootState.ts'

/** Words for what is said outside the app: in the person's language as far as it is known. */
export function bootWords({ stored }: Pick<BootState, 'stored'>): Translate {
  return translator(readLanguage(stored) ?? firstLanguage())
}

/** The language that a page begins in: the one chosen in this browser, or else the browser's own. */
export function firstLanguage() {
  const storage = browserStorage()
  const chosen = storage && preferencesIn(storage)
  return (chosen && readLanguage(chosen)) ?? detectBrowserLanguage(navigator.languages ?? navigator.language)
}

/** Opens a source in place of the one that is open; answers whether it brought anything to work in. */
export async function workFrom(page: BootState, kind: string, opening: unknown): Promise<boolean> {
  const opened = await shellOver(page, page.shell, kind, opening)
  if (!opened) return false
  page.shell = opened
  page.sourced = true
  page.choseFrom = undefined
  return true
}

/** A shell over a source that is opened for it, before anything of the page changes. */
async function shellOver(
  page: BootState,
  shell: Shell,
  kind: string,
  opening: unknown,
): Promise<Shell | undefined> {
  const { diagnostics } = shell
  const { repositories: beneath, changes: changesBeneath } = page.beneath
  const s = bootWords(page)
  const parts = await openSource(kind, opening, { diagnostics, shell, s, beneath, changesBeneath })
  if (parts.repositories) return withDesktopDrawing(overSource(shell, parts))
  report(page, 'error', 'source', `the '${kind}' source brought no repositories`)
  return undefined
}

/**
 * The shell to go back to. A source that closed when it was left is opened anew, or its screens would write to
 * a connection that is gone.
 */
export async function shellAgain(page: BootState, shell: Shell): Promise<Shell> {
  if (!shell.again) return shell
  const { provider } = shell.source
  const opened = await shellOver(page, shell, provider, shell.again())
  if (!opened) throw new Error(`the '${provider}' source did not open again`)
  return opened
}

/** Opens the source that the address of the page names, if it names one. */
export async function sourceFromLocation(page: BootState): Promise<boolean> {
  const here = pageLocation()
  for (const way of page.ways) {
    if (await openedBy(page, way, namedBy(page, way, here))) return true
  }
  return false
}

function namedBy(page: BootState, { connect }: Way, here: ReturnType<typeof pageLocation>): unknown {
  try {
    return connect.fromLocation?.(here)
  } catch (cause) {
    report(page, 'error', 'source', 'a source could not read the address', cause)
    return undefined
  }
}

/** Opens the first source that an earlier page remembered. */
export async function resumed(page: BootState): Promise<void> {
  const { shell, sourced, stored, openedBy: by } = page
  const isNeeded = sourceNeeded(page)
  for (const way of page.ways) {
    if (!(await openedBy(page, way, await rememberedBy(page, way)))) continue
    // Who left work in the browser itself finds it again by this.
    const holdsWork = !isNeeded && (await organisationHoldsWork(shell.repositories.scopes).catch(() => true))
    if (holdsWork) page.choseFrom = { shell, sourced, stored, openedBy: by, way }
    return
  }
}

async function rememberedBy(page: BootState, { connect }: Way): Promise<unknown> {
  try {
    return await connect.resume?.(page.stored)
  } catch (cause) {
    report(page, 'warn', 'source', 'the last place could not be reopened', cause)
    return undefined
  }
}

async function openedBy(page: BootState, way: Way, opening: unknown): Promise<boolean> {
  if (opening === undefined || !(await workFrom(page, way.kind, opening))) return false
  page.openedBy = { way, opening }
  return true
}

/** Whether the person has yet to say where work is to be kept. */
export function sourceNeeded({ sourced, ways }: Pick<BootState, 'sourced' | 'ways'>): boolean {
  return !sourced && ways.some(({ connect }) => connect.required?.())
}
