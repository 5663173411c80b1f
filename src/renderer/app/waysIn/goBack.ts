import { type PageState, report } from '../start/bootState.ts'
import { shellAgain } from '../start/openedSource.ts'
import { mayLeave } from './mayLeave.ts'
import { writtenPreferences } from './writtenPreferences.ts'

/** Goes back to where work was kept before the last way in was taken. */
export async function goBack(page: PageState): Promise<void> {
  const { choseFrom } = page
  if (!choseFrom || !(await mayLeave())) return

  const { shell, sourced, openedBy, way } = choseFrom
  try {
    page.shell = await shellAgain(page, shell)
  } catch (cause) {
    report(page, 'error', 'source', 'the source was not opened', cause)
    return page.render({}, { cause })
  }
  page.choseFrom = undefined
  page.sourced = sourced
  page.openedBy = openedBy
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
