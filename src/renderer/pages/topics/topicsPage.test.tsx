import { render, screen, within } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test } from 'vitest'

import { HomePages } from '#renderer/pages/home/HomePages.tsx'
import { translator } from '#shared/words/translate.ts'
import { AppAround, scopeNamed } from '#test/drivers/frameDriver.tsx'

import { linkWords } from './TopicLinks.tsx'

const t = translator('en')
const topic = (path: string, name: string, relevantTo: object[] = []) =>
  scopeNamed(path, name, { kind: 'topic', relevantTo: relevantTo as never })

async function openTopics(id: string, readOnly = false) {
  const scopes = [
    scopeNamed('', 'Vennmark'),
    scopeNamed('sales', 'Sales'),
    scopeNamed('topics', 'Topics'),
    topic('topics/care', 'Care', [{ path: 'sales' }]),
    topic('topics/care/age', 'Age'),
    topic('topics/care/age/school', 'School'),
  ]
  const place = { scope: '', page: 'topics', id }
  render(
    <AppAround options={{ scopes, readOnly, frame: { place }, props: { makeId: (prefix) => prefix } }}>
      <HomePages />
    </AppAround>,
  )
  // While the page loads, what stands in for it is a dialog too.
  await screen.findByRole('button', { name: 'More' })
  return screen.getByRole('dialog')
}

const menuOf = async () => {
  await userEvent.click(screen.getByRole('button', { name: 'More' }))
  return (await screen.findAllByRole('menuitem')).map((item) =>
    `${item.textContent} ${item.getAttribute('aria-disabled') ?? ''}`.trim(),
  )
}

test.each([
  { readOnly: false, items: ['Copy link', expect.stringMatching(/^Delete….* true$/)] },
  { readOnly: true, items: ['Copy link'] },
])(
  'a topic in which others lie stays; one that may not be written: $readOnly',
  async ({ readOnly, items }) => {
    await openTopics('topics/care', readOnly)
    expect(screen.queryAllByRole('button', { name: 'Edit' })).toHaveLength(readOnly ? 0 : 1)
    expect(await menuOf()).toEqual(items)
  },
)

test('a place reached through the topic above can’t be changed here', async () => {
  const dialog = await openTopics('topics/care/age')
  expect(within(dialog).getByText('Sales').closest('li')?.querySelector('button')).toBeNull()
})

test('the words of a topic stay when they could not be written', async () => {
  await openTopics('topics/care/age/school')
  await userEvent.click(screen.getByRole('button', { name: 'Edit' }))
  const name = screen.getByRole('textbox', { name: 'Name' })
  await userEvent.type(name, 'ing')
  await userEvent.click(screen.getByRole('button', { name: 'Save' }))
  expect(await screen.findByText(t('shell.scopeGone'))).toBeTruthy()
  expect(name).toHaveProperty('value', 'Schooling')
})

test('a topic’s new block is named, and not asked where it is kept', async () => {
  await openTopics('topics/care')
  await userEvent.click(screen.getByRole('button', { name: t('topics.newBlock') }))
  await userEvent.type(screen.getByRole('textbox', { name: 'Name' }), 'Sign-in')
  expect(screen.queryByRole('combobox', { name: t('blocks.colKeptIn') })).toBeNull()
  await userEvent.keyboard('{Enter}')
  expect(await screen.findByText(t('shell.scopeGone'))).toBeTruthy()
})

test.each([
  { link: { until: '2030-06-14' }, words: '… until 2030-06-14' },
  { link: { from: '2030-06-16' }, words: 'from 2030-06-16 on' },
  { link: { from: '2030-06-15', until: '2030-06-15' }, words: 'since 2030-06-15' },
  { link: {}, words: 'always' },
])('a link reads “$words”', ({ link, words }) => {
  expect(linkWords({ path: 'sales', ...link }, '2030-06-15', (day) => day, t)).toBe(words)
})
