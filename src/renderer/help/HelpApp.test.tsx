import { render, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { beforeEach, expect, test } from 'vitest'

import { HelpApp } from './HelpApp.tsx'

beforeEach(() => {
  history.replaceState(null, '', '/help/')
})

// The whole help is one page, in which a search by role would take seconds.
const heading = (name: string) => screen.findByText(name, { selector: 'h2' })
const current = () => [...document.querySelectorAll('nav [aria-current]')].at(-1)?.textContent

async function openHelp(section = '') {
  history.replaceState(null, '', `/help/?lang=en#${section}`)
  render(<HelpApp initial="en" />)
  await heading('Getting started')
  const box = document.querySelector('input')
  const language = document.querySelector('select')
  if (!box || !language) throw new Error('the head of the help is not whole')
  return { user: userEvent.setup(), box, language }
}

test('each address opens the help at its place', async () => {
  await openHelp('board')
  for (const [section, entry, title = entry] of [
    ['board', 'Draw a landscape'],
    ['board.add', 'Add a card'],
    ['board.copy', 'Other things you can do', 'Copy cards'],
    ['board~0', 'The areas of a landscape'],
  ]) {
    history.replaceState(null, '', `#${section}`)
    window.dispatchEvent(new Event('hashchange'))
    await expect.poll(() => document.activeElement?.textContent).toBe(title)
    expect(current()).toBe(entry)
    expect(document.activeElement?.closest('details:not([open])')).toBeNull()
  }
})

test('a search takes the place of the text, and its first hit leads back into it', async () => {
  const { user, box } = await openHelp('board.copy')
  const isRead = async () => (await heading('Getting started')).closest('[hidden]') === null
  await expect.poll(() => document.activeElement?.textContent).toBe('Copy cards')
  await user.keyboard('/')
  expect(document.activeElement).toBe(box)
  await user.keyboard('copy cards')
  expect(await isRead()).toBe(false)

  // The address names that place already.
  await user.keyboard('{Enter}')
  await expect.poll(() => document.activeElement?.textContent).toBe('Copy cards')
  expect(box.value).toBe('')

  await user.type(box, 'xyzzy')
  expect(screen.getByText(/Nothing in the help says “xyzzy”/)).toBeTruthy()
  await user.keyboard('{Escape}')
  expect(await isRead()).toBe(true)

  await user.type(box, 'xyzzy')
  await user.click(screen.getByLabelText('Clear the search'))
  expect(await isRead()).toBe(true)
  expect(document.activeElement).toBe(box)
})

test('another language keeps the place', async () => {
  const { user, language } = await openHelp('board')
  const steps = history.length
  await user.selectOptions(language, 'de')
  await heading('Eine Landschaft zeichnen')
  expect(current()).toBe('Eine Landschaft zeichnen')
  expect(location.search + location.hash).toBe('?lang=de#board')
  expect([history.length, document.documentElement.lang]).toEqual([steps, 'de'])
})
