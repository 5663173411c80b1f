import { expect, test } from 'vitest'

import { admitWindow } from './applicationPages.ts'
import { answerPage, onPageRequest } from './onPageRequest.ts'

const window = () => ({ send: () => {} })

test('the pages of application windows are answered, others and closed ones are not', async () => {
  const page = window()
  onPageRequest('window:isFullScreen', (from) => from === page)
  const closed = admitWindow(page)

  await expect(answerPage(page, 'window:isFullScreen')).resolves.toBe(true)
  await expect(answerPage(window(), 'window:isFullScreen')).rejects.toThrow('application windows only')
  closed()
  await expect(answerPage(page, 'window:isFullScreen')).rejects.toThrow('application windows only')
})
