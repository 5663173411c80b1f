import type { Landing } from '#renderer/shell/places/landing.ts'

import { endVisit } from '../example/endVisit.ts'
import { type ChoseFrom, hostWay, type BootState, report, type Way } from '../start/bootState.ts'
import { sourceNeeded, workFrom } from '../start/openedSource.ts'
import { recoveredPart } from '../start/recoveredPart.ts'
import { mayLeave } from './mayLeave.ts'
import { readRecents } from './readRecents.ts'
import { writtenPreferences } from './writtenPreferences.ts'

/** Takes a way to another place of work, once a place there is chosen; typed words are asked about before they go. */
export async function takeWayIn(
  page: BootState,
  way: Way,
  choose: () => Promise<unknown>,
  told: Pick<Landing, 'said'> = {},
): Promise<void> {
  try {
    const opening = await choose()
    if (opening === undefined) return report(page, 'info', 'source', 'nothing was chosen')
    report(page, 'info', 'source', 'a place was chosen')
    if (!(await mayLeave())) return

    const { shell, sourced, stored, openedBy } = page
    const left: ChoseFrom = { shell, sourced, stored, openedBy, way }
    const isVisiting = page.visit !== undefined
    const isFirst = sourceNeeded(page)
    if (!(await workFrom(page, way.kind, opening))) return

    page.openedBy = { way, opening }
    // A visited example is no place to go back to, nor is the question where to begin.
    if (isVisiting) endVisit(page)
    else page.choseFrom = isFirst ? undefined : left

    const { remember } = way.connect
    if (remember) await writtenPreferences(page, (stored) => remember(stored, opening))
    if (way === hostWay(page)) await readRecents(page)
    report(page, 'info', 'source', 'the source is open')
    page.render({ ...(await recoveredPart(page)), ...told })
  } catch (cause) {
    report(page, 'error', 'source', 'the source was not opened', cause)
    page.render({}, { cause, key: way.connect.failedKey })
  }
}
