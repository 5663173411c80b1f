import { act, render, screen, waitFor } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'

import { draftHeld } from '#renderer/kit/drafts/heldDrafts.ts'
import { writeRefusals } from '#renderer/model/refusedWrites/refusedWrites.ts'
import type { SettingsApplied, SettingsPatch } from '#renderer/shell/parts/scopeSettings.ts'
import { AppAround, InApp, scopeNamed } from '#test/drivers/frameDriver.tsx'

import { CommittedText } from './CommittedText.tsx'
import { GeneralTab } from './GeneralTab.tsx'
import { ScopeSettingsPage } from './ScopeSettingsPage.tsx'
import { SettingsContext, type SettingsUp } from './settingsContext.ts'

const SALES = scopeNamed('sales', 'Sales', {
  client: 'Board',
  links: [{ label: 'Wiki', url: 'https://wiki.example' }],
})

interface Opened {
  readonly tab?: string
  readonly field?: string
  readonly scope?: string
}

function openSettings({ tab, field, scope = 'sales' }: Opened = {}) {
  const refusals = writeRefusals(
    () => {},
    () => {},
  )
  const applySettings = vi.fn<(path: string, patch: SettingsPatch) => Promise<SettingsApplied>>()
  applySettings.mockResolvedValue({ ok: true })
  const view = render(
    <AppAround
      options={{
        scopes: [scopeNamed('', 'Acme'), SALES, scopeNamed('shops', 'Shops')],
        organisation: { applySettings, askDelete: () => {} },
        frame: {
          place: { scope, page: 'settings', ...(tab && { tab }) },
          ...(field && { asked: { field } }),
        },
        parts: { refusals },
      }}
    >
      <ScopeSettingsPage />
    </AppAround>,
  )
  const written = () => applySettings.mock.calls.map(([, patch]) => patch)
  return { ...view, refusals, applySettings, written }
}

const box = (name: string) => screen.getByRole('textbox', { name })

test.each([
  { typed: 'Selling{Enter}', written: [{ name: 'Selling' }], shown: 'Selling' },
  { typed: 'Selling{Escape}', written: [], shown: 'Sales' },
  { typed: '  ', written: [], shown: 'Sales' },
  { typed: 'Sales ', written: [], shown: 'Sales' },
])('“$typed” in the name writes $written', async ({ typed, written, shown }) => {
  const settings = openSettings()
  await userEvent.clear(box('Name'))
  await userEvent.type(box('Name'), typed)
  await userEvent.tab()
  expect(settings.written()).toEqual(written)
  expect(box('Name')).toHaveProperty('value', shown)
})

test('what the tree adds to the name of a scope is not written into it', () => {
  const here = scopeNamed('practice--ada', 'Practice · only you')
  const model = { name: 'Practice', elements: [], relations: [], diagrams: [] }
  render(
    <SettingsContext value={{ here, name: here.name, readOnly: false, model, write: vi.fn() }}>
      <GeneralTab />
    </SettingsContext>,
    { wrapper: InApp },
  )
  expect(box('Name')).toHaveProperty('value', 'Practice')
})

test('a refused change keeps its words until it lands or is put back, here or in the list of refusals', async () => {
  const { applySettings, refusals, written } = openSettings({ tab: 'exports' })
  const refuse = () => {
    const refusal = refusals.add({ cause: 'full', retry: () => Promise.resolve(true) })
    applySettings.mockResolvedValueOnce({ ok: false, refusal })
    return refusal
  }
  const change = async (text: string) => {
    await userEvent.clear(box('Client'))
    await userEvent.type(box('Client'), `${text}{Enter}`)
    await screen.findByRole('alert')
  }
  refuse()
  await change('Council')
  expect(box('Client')).toHaveProperty('value', 'Council')
  await userEvent.click(screen.getByRole('button', { name: 'Try again' }))
  await waitFor(() => expect(screen.queryByRole('alert')).toBeNull())
  expect(written()).toEqual([{ client: 'Council' }, { client: 'Council' }])
  expect(refusals.list()).toEqual([])

  const refusal = refuse()
  await change('Mayor')
  act(() => refusals.forget(refusal))
  expect(box('Client')).toHaveProperty('value', 'Board')
})

test('of two who write the same field, the later says which of both stays', async () => {
  const write = vi.fn<SettingsUp['write']>().mockResolvedValue({ ok: true })
  const here = { here: SALES, name: 'Sales', readOnly: false, write }
  const field = (held: string) => (
    <SettingsContext value={here}>
      <CommittedText field="name" label="Name" hint="" held={held} readOnly={false} undo="" />
    </SettingsContext>
  )
  const { rerender } = render(field('Sales'), { wrapper: InApp })
  await userEvent.type(box('Name'), ' office')
  rerender(field('Trade'))
  expect(draftHeld()).toBe(true)
  await userEvent.tab()
  rerender(<p>Elsewhere</p>)
  expect(write).not.toHaveBeenCalled()

  rerender(field('Sales'))
  await userEvent.type(box('Name'), ' office')
  rerender(field('Trade'))
  await userEvent.tab()
  await userEvent.click(screen.getByRole('button', { name: 'Keep mine' }))
  const written = () => write.mock.lastCall?.[0]
  expect(written()).toEqual({ name: 'Sales office' })

  // What a person has sent themselves is nobody else's.
  await userEvent.type(box('Name'), 's')
  rerender(field('Sales office'))
  await userEvent.tab()
  expect(written()).toEqual({ name: 'Sales offices' })

  // Somebody may have been faster by a moment.
  write.mockResolvedValueOnce({ ok: false, isPassed: true })
  await userEvent.type(box('Name'), '!{Enter}')
  await userEvent.click(await screen.findByRole('button', { name: 'Keep mine' }))
  expect(write.mock.lastCall).toMatchObject([{ name: 'Sales offices!' }, { keepsOwn: true }])

  // A refused change still goes by what the person saw, whatever has come since.
  rerender(field('Shops'))
  write.mockResolvedValueOnce({ ok: false })
  await userEvent.type(box('Name'), '!{Enter}')
  await screen.findByRole('alert')
  rerender(field('Trade'))
  await userEvent.click(screen.getByRole('button', { name: 'Try again' }))
  expect(write.mock.lastCall).toMatchObject([{ name: 'Shops!' }, { saw: { name: 'Shops' } }])
})

test('what was typed is sent when its tab goes, and an empty link is nothing to send', async () => {
  const { refusals, written } = openSettings({ tab: 'links' })
  await userEvent.click(screen.getByRole('button', { name: 'Add a link' }))
  expect(refusals.underway()).toBe(0)
  // The focus went to the new link, whose address comes after its text.
  await userEvent.tab()
  await userEvent.keyboard('notes')
  expect(refusals.underway()).toBe(1)
  act(() => screen.getByRole('button', { name: 'General' }).click())
  expect(written()).toEqual([{ links: [...SALES.links!, { label: '', url: 'notes' }] }])
  expect(refusals.underway()).toBe(0)
})

test.each([
  { field: 'name', label: 'Name' },
  { field: 'description', label: 'Description' },
])('the field $field is brought up when asked for, and takes the focus', async ({ field, label }) => {
  openSettings({ tab: 'exports', field })
  await waitFor(() => expect(document.activeElement).toBe(box(label)))
})

test.each([
  { scope: 'sales', own: 1 },
  { scope: '', own: 0 },
])('the scope “$scope” can be moved and removed: $own', ({ scope, own }) => {
  openSettings({ scope })
  expect(screen.queryAllByRole('combobox', { name: 'Under' })).toHaveLength(own)
  expect(screen.queryAllByRole('button', { name: 'Remove…' })).toHaveLength(own)
})
