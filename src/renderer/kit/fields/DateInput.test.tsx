import { act, render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { useState } from 'react'
import { expect, test, vi } from 'vitest'

import type { Language } from '#shared/words/languages.ts'

import { LanguageProvider } from '../language/LanguageProvider.tsx'
import { DateInput } from './DateInput.tsx'

interface Given {
  start?: string
  language?: Language
  min?: string
}

function openField({ start = '', language = 'en', min }: Given) {
  const heard = vi.fn<(day: string) => void>()
  function Held() {
    const [day, setDay] = useState(start)
    return (
      <LanguageProvider language={language}>
        <DateInput
          aria-label="Live since"
          value={day}
          min={min}
          onBlur={() => heard('left')}
          onChange={(next) => {
            heard(next)
            setDay(next)
          }}
        />
        <button>Somebody else</button>
      </LanguageProvider>
    )
  }
  render(<Held />)
  return { heard: () => heard.mock.calls.flat(), text: screen.getByRole<HTMLInputElement>('textbox') }
}

test.each([
  { language: 'en', typed: '8/11/2026', heard: ['2026-11-08'], shown: '08/11/2026' },
  { language: 'de', typed: '8.11.2026', heard: ['2026-11-08'], shown: '08.11.2026' },
  { language: 'nl', typed: '2026-11-08', heard: ['2026-11-08'], shown: '08-11-2026' },
  { language: 'en', typed: '8/11/26', heard: [], shown: '8/11/26' },
  { language: 'en', typed: '31/04/2026', heard: [], shown: '31/04/2026' },
] as const)('in $language, $typed is heard as $heard', async ({ language, typed, heard, shown }) => {
  const field = openField({ language })
  await userEvent.type(field.text, typed)
  expect([field.heard(), field.text.value]).toEqual([heard, shown])
  await userEvent.click(screen.getByText('Somebody else'))
  // What is no day yet stays, and says what is missing.
  expect(field.heard()).toEqual(heard.length > 0 ? [...heard, 'left'] : [])
  expect([field.text.value, field.text.getAttribute('aria-invalid')]).toEqual([
    shown,
    heard.length > 0 ? null : 'true',
  ])
})

test('a day that is suggested goes as soon as another is typed', async () => {
  const field = openField({ start: '2026-11-30' })
  act(() => field.text.focus())
  await userEvent.keyboard('15/10/2026')
  expect(field.heard().at(-1)).toBe('2026-10-15')
})

test('figures in the midst of a day can be typed over without losing one', async () => {
  const field = openField({ start: '2026-11-08' })
  await userEvent.type(field.text, '12', { initialSelectionStart: 0, initialSelectionEnd: 2 })
  expect([field.heard(), field.text.value]).toEqual([['2026-11-01', '2026-11-12'], '12/11/2026'])
})

test('clearing the text clears the day at once', async () => {
  const field = openField({ start: '2026-11-08' })
  await userEvent.clear(field.text)
  expect(field.heard()).toEqual([''])
})

test.each([
  { start: '2026-01-31', keys: '{PageDown}{Enter}', day: ['2026-02-28'] },
  { start: '2026-12-28', keys: '{ArrowDown} ', day: ['2027-01-04'] },
  { start: '2026-12-28', keys: '{Enter}', day: [] },
  { start: '2026-12-28', keys: '{ArrowLeft}{Escape}', day: [] },
  {
    start: '2026-01-12',
    min: '2026-01-10',
    keys: '{ArrowLeft}{ArrowLeft}{ArrowLeft}{Enter}{Escape}',
    day: [],
  },
])('from $start the calendar answers $keys with $day', async ({ keys, day, ...given }) => {
  const field = openField(given)
  await userEvent.type(field.text, '{Alt>}{ArrowDown}{/Alt}')
  expect(document.activeElement?.closest('[role="dialog"]')).toBeTruthy()
  await userEvent.keyboard(keys)
  expect(screen.queryByRole('dialog')).toBeNull()
  expect(document.activeElement).toBe(field.text)
  expect(field.heard()).toEqual(day)
})

test('the months turn under the pointer, and the focus stays on the press', async () => {
  const field = openField({ start: '2026-12-28' })
  await userEvent.click(screen.getByRole('button', { name: 'Choose a day' }))
  const next = screen.getByRole('button', { name: 'Next month' })
  await userEvent.click(next)
  await userEvent.click(next)
  expect(document.activeElement).toBe(next)
  await userEvent.click(screen.getByRole('button', { name: '3 Feb 2027' }))
  expect([field.heard(), field.text.value]).toEqual([['2027-02-03'], '03/02/2027'])
})
