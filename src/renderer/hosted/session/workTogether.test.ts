import { expect, test } from 'vitest'

import { salesServer } from '#test/drivers/hostedServer.ts'
import { workTogether } from '#test/drivers/pagesTogether.ts'

test.each([1, 2, 3])(
  'people who work at once end with the same scope, whatever breaks (%i)',
  async (seed) => {
    const { environment } = await salesServer()
    const { server, pages, ...wrong } = await workTogether(environment, {
      seed,
      pages: 4,
      edits: 120,
      isRough: true,
    })
    for (const page of pages) expect(page).toEqual(server)
    expect(wrong).toEqual({ lost: [], askedInVain: [] })
  },
)
