import { afterEach, vi } from 'vitest'

const pages = 'document' in globalThis ? await import('@testing-library/react') : undefined
// A busy machine may take its time.
pages?.configure({ asyncUtilTimeout: 20_000 })

// Files of one worker share their modules and globals: each test gives back the clock and the page.
afterEach(() => {
  vi.useRealTimers()
  if (!pages) return
  pages.cleanup()
  document.body.replaceChildren()
})
