import type { ExampleOffer } from '#renderer/shell/parts/appProps.ts'

import { type BootState, report } from '../start/bootState.ts'
import { mayLeave } from '../waysIn/mayLeave.ts'
import { enterExample } from './enterExample.ts'
import { exampleInAddress, pushVisitEntry } from './exampleAddress.ts'

/** The person looks around in an example. Going back in the window's history leaves it. */
export async function visitExample(page: BootState, offer: ExampleOffer): Promise<void> {
  if (!(await mayLeave())) return
  try {
    if (!(await enterExample(page, offer))) return
    // Two presses are one visit, which one step back leaves.
    if (exampleInAddress() !== offer.key) pushVisitEntry(offer.key)
    page.render()
  } catch (cause) {
    report(page, 'error', 'source', 'the example was not opened', cause)
    page.render({}, { cause, key: 'example.notOpened' })
  }
}
