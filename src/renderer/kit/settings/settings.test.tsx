/*
 * Checks how a settings page switches sections and how a field on it gets the focus by name. Both
 * go through the rendered DOM: the page only reports a section, and the field is found by its
 * data-field value.
 */
import { render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'

import { focusSettingsField } from './focusSettingsField.ts'
import { SettingsPage } from './SettingsPage.tsx'

test('a page with sections says which one is up, and asks for the others', async () => {
  const onSection = vi.fn<(section: string) => void>()
  const sections = ['General', 'Links'].map((label) => ({ value: label.toLowerCase(), label }))
  render(
    <SettingsPage
      title="Settings"
      owner="For everybody"
      guide="settings"
      sections={sections}
      section="general"
      onSection={onSection}
    >
      …
    </SettingsPage>,
  )
  // Two sections with one current leave a single button that matches, Links. The section prop
  // stays "general", so General is still current after the press.
  await userEvent.click(screen.getByRole('button', { current: false }))
  expect(screen.getByRole('button', { current: 'page' }).textContent).toBe('General')
  expect(onSection.mock.calls).toEqual([['links']])
})

// The last name would end the quoted value if it were put into an attribute selector. Compared as
// plain text it just matches no field.
test.each([
  { name: 'name', focused: 'Name' },
  { name: 'kept', focused: undefined },
  { name: '"] *, [x="', focused: undefined },
])('the field $name gives the focus to $focused', ({ name, focused }) => {
  render(
    <>
      <div data-field="name">
        <input type="hidden" />
        <button type="button" disabled />
        <input aria-label="Name" />
      </div>
      <div data-field="kept">Kept by itself</div>
    </>,
  )
  // A test DOM may lack scrollIntoView, and focusSettingsField calls it right after focusing, so
  // the first case would throw there.
  Element.prototype.scrollIntoView ??= () => {}
  expect(focusSettingsField(document, name)).toBe(focused !== undefined)
  expect(document.activeElement?.getAttribute('aria-label') ?? undefined).toBe(focused)
})
