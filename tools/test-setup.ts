import { afterAll, afterEach, vi } from 'vitest'

import { PATIENCE_MS } from '#test/drivers/patience.ts'
// Read once for all the files of a worker, as this one is not.
import '#test/drivers/patientWaits.ts'

const pages = 'document' in globalThis ? await import('@testing-library/react') : undefined
pages?.configure({ asyncUtilTimeout: PATIENCE_MS })

// Files of one worker share their modules and globals: each test gives back the clock and the page.
afterEach(() => {
  vi.useRealTimers()
  if (!pages) return
  pages.cleanup()
  document.body.replaceChildren()
})

afterAll(async () => {
  if (pages) history.replaceState(null, '', '/')
  // A screen may still be fetching what it needs next. Cut off here, that would be missing in all files to come.
  await vi.dynamicImportSettled()
})
