import { formatDayOf } from '#renderer/model/days/dayWords.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import type { Language } from '#shared/words/languages.ts'

import { stepsOf } from '../paths/learningPath.ts'
import type { OfferedPath } from '../paths/pathList.ts'
import { pathKey } from '../paths/pathWords.ts'
import { heldBack, nextOf } from '../progress/pathOrder.ts'

export const isUnderWay = ({ where: { state } }: OfferedPath): boolean =>
  state === 'open' || state === 'paused'

/** How somebody stands on a path, among those that they are offered. */
export function pathStatus(
  offered: OfferedPath,
  all: readonly OfferedPath[],
  s: Translate,
  language: Language,
): string {
  const { path, where } = offered
  if (isUnderWay(offered)) {
    const { at, count } = stepsOf(path, where.done)
    return s('hosted.learn.page.status.step', { number: at, count })
  }
  if (where.finished !== undefined) {
    return s('hosted.learn.page.status.finished', { date: formatDayOf(where.finished, language) })
  }
  if (where.state === 'closed') return s('hosted.learn.page.status.skipped')
  const held = heldBack(offered, all)
  if (held) {
    return 'needs' in held
      ? s('hosted.learn.page.status.needs')
      : s('hosted.learn.page.status.after', { name: s(pathKey(held.after.path.id, 'name')) })
  }
  return s(offered === nextOf(all) ? 'hosted.learn.page.status.suggested' : 'hosted.learn.page.status.new')
}

/** How long so many steps take. */
export const minutesOf = (steps: number): number => Math.max(2, Math.round(steps * 1.5))
