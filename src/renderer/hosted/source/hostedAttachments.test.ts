import { expect, test } from 'vitest'

import { translator } from '#shared/words/translate.ts'
import { salesServer, signedInPage } from '#test/drivers/hostedServer.ts'

import { hostedAttachments } from './hostedAttachments.ts'

const en = translator('en')
const file = (name: string, text = 'words') => new File([text], name)

async function attachmentsOf(name: string) {
  const { environment } = await salesServer()
  const { fetch } = signedInPage(environment, name)
  return { ...hostedAttachments({ origin: environment.origin, fetch }, () => en), fetch }
}

test('a file that a document points at opens as a download, whatever is in it', async () => {
  const { add, href, fetch } = await attachmentsOf('Bo')
  const id = await add(file('Über uns.pdf', '<script>'), 'sales')
  const answer = await fetch(href(id as string))
  expect(await answer.text()).toBe('<script>')
  expect(Object.fromEntries(answer.headers)).toMatchObject({
    'content-disposition': "attachment; filename*=UTF-8''%C3%9Cber%20uns.pdf",
    'x-content-type-options': 'nosniff',
  })
})

test.each<[string, File, string, string]>([
  ['an empty one', file('a.txt', ''), 'sales', 'hosted.attachment.empty'],
  ['one that runs when opened', file('a.svg'), 'sales', 'hosted.attachment.executable'],
  ['one that hides its kind', file('a.html.'), 'sales', 'hosted.attachment.badName'],
  ['one for a scope that is gone', file('a.txt'), 'gone', 'hosted.attachment.scopeGone'],
])('a file is refused: %s', async (_, refused, scope, key) => {
  const { add } = await attachmentsOf('Bo')
  expect(await add(refused, scope)).toEqual({ refused: en(key, { file: refused.name }) })
})

test('who only reads a scope adds no file to it', async () => {
  const { add } = await attachmentsOf('Cleo')
  expect(await add(file('a.txt'), 'sales')).toEqual({
    refused: en('hosted.attachment.readOnly', { file: 'a.txt' }),
  })
})
