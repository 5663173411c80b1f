import { expect, test } from 'vitest'

import { ImageError, MAX_IMAGE_BYTES } from '#renderer/model/pictures/pictureNames.ts'
import { connectAgent, refusal } from '#test/drivers/agentDriver.ts'
import { element } from '#test/drivers/smallRecords.ts'

const decision = (id: string, more: object = {}) => ({
  id,
  number: 7,
  title: `About ${id}`,
  status: 'accepted',
  date: '2026-01-02',
  body: 'Because.',
  signers: [],
  ...more,
})

const SCOPES = {
  '': {
    name: 'Acme',
    elements: [element('hall', { description: 'Where all is.' })],
    decisions: [decision('above')],
  },
  'element/sub': { name: 'Sub', elements: [element('pump', { description: 'It pumps.' })] },
  sales: {
    elements: [
      element('crm', { description: 'Who ![x](image:map.png)' }),
      element('shop', { description: ' ' }),
    ],
    decisions: [decision('own', { subjectId: 'crm' })],
  },
}

async function agentWithTexts(given = {}) {
  const agent = await connectAgent({ scopes: SCOPES, ...given })
  /** As the server asks for what the protocol calls a resource. */
  const ask = async (tool: string, args = {}) => {
    const said = await agent.answer(tool, args)
    return said.ok && said.content[0]?.type === 'text' ? JSON.parse(said.content[0].text) : said
  }
  return {
    ...agent,
    read: (uri: string) => ask('resources.read', { uri }),
    list: () => ask('resources.list'),
  }
}

test('every document that is listed can be read', async () => {
  const { list, read } = await agentWithTexts({
    session: { ancestorDecisions: () => [decision('above')] },
  })
  const { resources } = await list()
  expect(resources).toMatchObject([
    { uri: 'tolmar://sales/element/crm/description', name: 'crm' },
    { uri: 'tolmar://sales/decision/above', description: 'A group decision record, accepted.' },
    { uri: 'tolmar://sales/decision/own', description: 'A application decision record, accepted.' },
  ])
  for (const { uri } of resources) {
    expect(await read(uri)).toMatchObject({ contents: [{ uri, mimeType: 'text/markdown' }] })
  }
  const [{ text }] = (await read('tolmar://sales/decision/own')).contents
  expect(text).toBe('# About own\n\n*ADR-0007 · accepted · 2026-01-02*\n\nBecause.')
})

test.each([
  { uri: 'tolmar://element/hall/description', text: 'Where all is.' },
  { uri: 'tolmar://element/shop/description', text: ' ' },
  { uri: 'tolmar://element/sub/element/pump/description', text: 'It pumps.' },
  { uri: 'tolmar://element/gone/description', refused: 'agent.unknownId' },
  { uri: 'tolmar://gone/decision/own', refused: 'agent.unknownScope' },
  { uri: 'file:///etc/passwd', refused: 'agent.unknownId' },
])('$uri is looked up in the open scope, and in the organisation', async ({ uri, text, refused }) => {
  const { read } = await agentWithTexts()
  expect(await read(uri)).toMatchObject(text === undefined ? { refusal: refused } : { contents: [{ text }] })
})

test('while no scope is open the organisation’s documents are read, and none are listed', async () => {
  const { list, read } = await agentWithTexts({ open: null })
  expect(await list()).toEqual({ resources: [] })
  expect(await read('tolmar://decision/above')).toHaveProperty('contents')
})

test('a picture is put into the library under a name of its own, and said to be shown where it is', async () => {
  const added: { file: string; url: string }[] = []
  const images = () => [
    { name: 'map.png', size: 3, contentAddress: 'sha256:0', mediaType: 'image/png', width: 1, height: 1 },
  ]
  const { call } = await agentWithTexts({
    session: { images, addImage: async (picture: (typeof added)[0]) => added.push(picture) },
  })
  const said = await call('image.upload', { name: ' My [old] Map ', data: 'data:IMAGE/PNG;base64,AAAA' })
  expect(said).toMatchObject({ bytes: 3, markdown: `![My old Map](image:${added[0]?.file})` })
  expect(added).toEqual([
    { file: expect.stringMatching(/^my-old-map-\w+\.png$/), url: 'data:image/png;base64,AAAA' },
  ])
  expect(await call('images.list')).toMatchObject({
    images: [{ reference: 'image:map.png', usedBy: ['crm'] }],
  })
})

const png = { name: 'x', type: 'image/png' }
test.each([
  {
    args: { ...png, name: ' ', data: 'AAAA' },
    answer: refusal('agent.badArguments', '"name" must not be blank'),
  },
  {
    args: { name: 'x', data: 'AAAA' },
    answer: { detail: '"type" is needed when the data is not a data: URL' },
  },
  { args: { ...png, data: 'data:image/png,AAAA' }, answer: { detail: 'the data: URL must be base64' } },
  { args: { ...png, data: 'AA\nAA' }, answer: { detail: '"data" is not base64' } },
  { args: { name: 'x', data: 'data:text/html;base64,AAAA' }, answer: { refusal: 'agent.badArguments' } },
  {
    args: { ...png, data: 'A'.repeat(Math.ceil((MAX_IMAGE_BYTES + 1) / 3) * 4) },
    answer: { refusal: 'agent.tooLarge' },
  },
])('a picture is refused with $answer', async ({ args, answer }) => {
  const { call } = await agentWithTexts({ session: { addImage: async () => {} } })
  expect(await call('image.upload', args)).toMatchObject(answer)
})

test('an agent that uploads no picture reads why in a sentence', async () => {
  const addImage = () => Promise.reject(new ImageError('shell.imageBadType'))
  const { call } = await agentWithTexts({ session: { addImage } })
  const said = await call('image.upload', { ...png, data: 'AAAA' })
  expect(said).toEqual(refusal('agent.badArguments', expect.stringContaining('PNG')))
})
