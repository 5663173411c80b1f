import { expect, test } from 'vitest'

import { attachmentMarkdown } from './attachmentText.ts'
import { documentsUsing, imagesUsedIn, pictureMarkdown } from './imagesUsedIn.ts'

test.each([
  { text: `Where ${pictureMarkdown('map.png', 'a [draft] \\ map')} hangs`, shown: ['map.png'] },
  { text: '![](<image:Map.png> "Title") and ![b](image:plans/b.svg)', shown: ['map.png', 'plans/b.svg'] },
  { text: '[map](image:map.png) ![](https://example.org/image:map.png) ![](image:)', shown: [] },
  { text: '`![](image:a.png)`\n\n```\n![](image:b.png)\n```\n\n![](image:c.png)', shown: ['c.png'] },
  { text: '![]('.repeat(50_000) + '![](image:' + 'a'.repeat(50_000), shown: [] },
])('a text shows the pictures that it names outside of code', ({ text, shown }) => {
  expect([...imagesUsedIn(text)]).toEqual(shown)
})

test('documents that show a picture are told by their labels', () => {
  const documents = [
    { label: 'Billing', text: '![](image:MAP.png)' },
    { label: 'Plan', text: undefined },
  ]
  expect(documentsUsing('map.png', documents)).toEqual(['Billing'])
})

test('an attached file is linked by its id, whatever its name holds', () => {
  expect(attachmentMarkdown('a b/c', String.raw`re\port [draft].pdf`)).toBe(
    String.raw`[re\\port \[draft\].pdf](attachment:a%20b%2Fc)`,
  )
})
