import { expect, test } from 'vitest'

import { linkElementRefs } from './linkElementRefs.ts'

const elements = [
  { id: 'a/b (1)', name: 'Order Desk' },
  { id: 'second', name: 'order desk' },
  { id: 'nameless', name: ' ' },
]
const LINK = '(element:a%2Fb%20%281%29)'

test.each([
  ['see [[ order desk ]], [[CRM]] and [[ ]]', `see [order desk]${LINK}, [[CRM]] and [[ ]]`],
  [
    '`[[Order Desk]]` ``a ` [[Order Desk]]`` [[Order Desk]]',
    `\`[[Order Desk]]\` \`\`a \` [[Order Desk]]\`\` [Order Desk]${LINK}`,
  ],
  ['a ` lone\n\n[[Order Desk]] `', `a \` lone\n\n[Order Desk]${LINK} \``],
  ['```mermaid\r\nA[[Order Desk]] --> B\r\n```\r\n', '```mermaid\r\nA[[Order Desk]] --> B\r\n```\r\n'],
])('%j becomes %j', (text, linked) => {
  expect(linkElementRefs(text, elements)).toBe(linked)
})
