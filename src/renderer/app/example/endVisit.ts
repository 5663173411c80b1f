import type { BootState } from '../start/bootState.ts'
import { addressOfVisit, exampleInAddress } from './exampleAddress.ts'

/** The visit is over, and another source is open: the address no longer names the example. */
export function endVisit(page: BootState): void {
  page.visit = undefined
  if (exampleInAddress() !== undefined) history.replaceState(history.state, '', addressOfVisit(undefined))
}
