import type { Translate } from '#shared/words/interpolate.ts'
import { listed } from '#shared/words/listed.ts'

/** Tells what could not be read where something was put back; empty where all could. */
export function putBackSaid(setAside: readonly string[], s: Translate): string {
  return setAside.length > 0 ? s('history.keptBeside', { files: listed(setAside, s) }) : ''
}
