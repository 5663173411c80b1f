import { type BootState, report } from '../start/bootState.ts'
import { shellAgain } from '../start/openedSource.ts'
import { mayLeave } from './mayLeave.ts'
import { writtenPreferences } from './writtenPreferences.ts'

/** Goes back to where work was kept before the last way in was taken. */
export async function goBack(page: BootState): Promise<void> {
  const { choseFrom } = page
  if (!choseFrom || !(await mayLeave())) return

  const { sourced, openedBy, way } = choseFrom
  try {
    const shell = await shellAgain(page, choseFrom.shell)
    // A second press, or another place that was chosen while this one opened again, has gone on from here.
    if (page.choseFrom !== choseFrom) return
    Object.assign(page, { shell, sourced, openedBy, choseFrom: undefined })
  } catch (cause) {
    report(page, 'error', 'source', 'the source was not opened', cause)
    return page.render({}, { cause })
  }
  report(page, 'info', 'source', 'went back to where work was kept before')

  // Of two places of one kind the earlier one is remembered again; forgetting would let go of both.
  const { remember, forget } = way.connect
  const isSameWay = openedBy?.way === way
  await writtenPreferences(page, (stored) => {
    if (isSameWay) return remember?.(stored, openedBy.opening) ?? stored
    return forget?.(stored) ?? stored
  })
  page.render()
}
