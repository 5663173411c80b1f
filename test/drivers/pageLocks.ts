import { onTestFinished, vi } from 'vitest'

/** The locks that the pages of one browser share, for tests that run where there is none. */
export function pageLocks(): void {
  const turns = new Map<string, Promise<unknown>>()
  const locks = {
    request(name: string, work: () => Promise<unknown>) {
      const turn = (turns.get(name) ?? Promise.resolve()).then(work)
      turns.set(
        name,
        turn.catch(() => {}),
      )
      return turn
    },
  }
  vi.stubGlobal('navigator', { locks })
  onTestFinished(() => void vi.unstubAllGlobals())
}
