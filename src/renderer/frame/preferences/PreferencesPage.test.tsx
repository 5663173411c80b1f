import { render, screen, waitFor, within } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'

import type { DesktopUpdateSettings } from '#renderer/host/desktopUpdateSettings.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { AppAround, type FramedOptions } from '#test/drivers/frameDriver.tsx'

import { PreferencesPage } from './PreferencesPage.tsx'

function drawPage(options: FramedOptions = {}) {
  const kept: { read?: () => object } = {}
  function Kept() {
    const { readPreferences } = useParts().services.prefs
    kept.read = readPreferences
    return null
  }
  render(
    <AppAround options={options}>
      <PreferencesPage />
      <Kept />
    </AppAround>,
  )
  return () => kept.read?.()
}

test('a choice is in force at once, and is kept beside what the record held', async () => {
  const kept = drawPage({ preferences: { treePinned: true, density: 'huge', projectOrder: 'size' } })
  expect(screen.getAllByRole('radio', { checked: true }).map(({ textContent }) => textContent)).toEqual(
    expect.arrayContaining(['Comfortable', 'Name']),
  )
  const rows = within(screen.getByRole('radiogroup', { name: 'Row height' }))
  await userEvent.click(rows.getByRole('radio', { name: 'Compact' }))
  await userEvent.click(screen.getByRole('radio', { name: 'Deutsch' }))
  expect(screen.getByRole('heading', { level: 1 }).textContent).toBe('Einstellungen')
  expect(document.documentElement.dataset['density']).toBe('compact')
  expect(kept()).toMatchObject({ treePinned: true, density: 'compact', language: 'de' })
})

test('the reset also restores what boards keep and this page does not show', async () => {
  const kept = drawPage({
    preferences: { showGrid: true, inspectorWidth: 400, tidyOptions: { direction: 'vertical' } },
  })
  expect(screen.getByRole<HTMLInputElement>('switch', { name: 'Grid' }).checked).toBe(true)
  await userEvent.click(screen.getByRole('button', { name: 'Reset the canvas to its defaults' }))
  expect(screen.getByRole<HTMLInputElement>('switch', { name: 'Grid' }).checked).toBe(false)
  expect(kept()).toMatchObject({
    showGrid: false,
    inspectorWidth: 320,
    tidyOptions: { direction: 'hybrid', density: 'compact' },
  })
})

test('a setting that the host does not keep turns back, with the reason', async () => {
  const updateSettings = {
    read: async () => ({ checkAutomatically: true, channel: 'stable' }),
    write: vi.fn(async () => Promise.reject(new Error('The disk is full.'))),
  } as unknown as DesktopUpdateSettings
  drawPage({ props: { updateSettings } })
  const look = await screen.findByRole<HTMLInputElement>('switch', { name: 'Look for updates' })
  await userEvent.click(look)
  expect(await screen.findByText(/The disk is full/)).toBeTruthy()
  await waitFor(() => expect(look.checked).toBe(true))
})
