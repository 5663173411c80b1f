import { expect, test } from 'vitest'

import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { paperNamed } from '#renderer/model/sheets/paperSizes.ts'

import { savePoster } from './savePoster.ts'

test.each(['pdf', 'png'] as const)('no %s is said to be saved while no poster is up', async (file) => {
  const given = {
    sheet: { name: 'What we do' } as StoredDiagram,
    printDocument: async () => {},
    savePicture: async () => {},
  }
  await expect(savePoster(given, null, { paper: paperNamed('A3'), file, dress: {} })).rejects.toThrow(
    'not on screen',
  )
})
