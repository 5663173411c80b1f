import { act, renderHook } from '@testing-library/react'
import { expect, test, vi } from 'vitest'

import { tagRefusal } from '#renderer/model/repositories/refusalTags.ts'
import { landed } from '#renderer/model/repositories/scopeWork.ts'

import { mergePreferences } from '../preferences/editorPreferences.ts'
import { InMemoryPreferencesStore } from '../preferences/inMemoryPreferences.ts'
import type { StoredPreferences } from '../preferences/storedPreferences.ts'
import { useSavedFilters } from '../preferences/useListPreferences.ts'
import { useShellServices } from './useShellServices.ts'

function openShell(initial: StoredPreferences = {}, accent?: string) {
  const store = new InMemoryPreferencesStore(initial)
  const diagnostics = { report: vi.fn() }
  const run = vi.fn()
  const problemAction = { labelKey: 'common.cancel', run }
  const screen = () => ({ home: { path: '', name: 'Acme' } })
  const { result } = renderHook(() => {
    const services = useShellServices({
      preferences: store,
      initialPreferences: initial,
      browserLanguages: ['fr', 'de-AT'],
      diagnostics,
      accent,
      problemAction,
      screen,
    })
    return { ...services, filters: useSavedFilters(services.prefs) }
  })
  return { store, diagnostics, run, shell: result }
}

const root = document.documentElement

test('choices are in force at once, on the page and in its words, and are kept', async () => {
  const { shell, store } = openShell({ textSize: 3, themeMode: 'blue', density: 'dense' })
  expect(shell.current.prefs).toMatchObject({ language: 'de', themeMode: 'system', textSize: 100 })
  expect(root).toMatchObject({ lang: 'de', dataset: { density: 'comfortable', textSize: '100' } })

  await act(async () => {
    shell.current.prefs.chooseLanguage('nl')
    shell.current.prefs.chooseDensity('compact')
    shell.current.prefs.moveTextSize('larger')
    shell.current.prefs.chooseTheme('dark')
    await shell.current.prefs.writePreference({})
  })
  expect(root).toMatchObject({ lang: 'nl', dataset: { density: 'compact', textSize: '110' } })
  expect(shell.current.s('common.cancel')).toBe('Annuleren')
  expect(shell.current.prefs.theme.palette.mode).toBe('dark')
  expect(await store.read()).toEqual({ language: 'nl', density: 'compact', textSize: 110, themeMode: 'dark' })
})

test('a page is printed in the light look, whatever was chosen', () => {
  const { shell } = openShell({ themeMode: 'dark' })
  const look = () => shell.current.prefs.theme.palette.mode
  act(() => void window.dispatchEvent(new Event('beforeprint')))
  expect(look()).toBe('light')
  act(() => void window.dispatchEvent(new Event('afterprint')))
  expect(look()).toBe('dark')
})

test('where the system sets the colours it also decides between light and dark', () => {
  const asked = (query: string) => {
    return Object.assign(new EventTarget(), { matches: query.includes('forced-colors') })
  }
  vi.stubGlobal('matchMedia', asked)
  const { shell } = openShell({ themeMode: 'dark' })
  expect(shell.current.prefs.theme.palette.mode).toBe('light')
})

test('saving one setting of the board editor leaves what another tab chose for the others', async () => {
  const { shell, store } = openShell()
  const theirs = { showGrid: true, tidyOptions: { density: 'spacious' } }
  await store.write({ ...theirs, observationFilters: [{ name: 'Theirs', filters: {} }] })
  await act(async () => {
    const { prefs, filters } = shell.current
    const settings = mergePreferences(prefs.preferences)
    const tidyOptions = { ...settings.tidyOptions, direction: 'vertical' as const }
    prefs.savePreferences({ ...settings, showMinimap: true, tidyOptions })
    filters.onChange((list) => [...list, { ...list[0]!, name: 'Mine' }])
    await prefs.writePreference({})
  })
  expect(await store.read()).toMatchObject({
    showGrid: true,
    showMinimap: true,
    tidyOptions: { direction: 'vertical', density: 'spacious' },
  })
  expect(await store.read()).not.toHaveProperty('showKey')
  expect(shell.current.filters.list.map(({ name }) => name)).toEqual(['Theirs', 'Mine'])
})

test('a choice that was not kept is told as that, and not as work that was refused', async () => {
  const { shell, store } = openShell()
  store.write = () => Promise.reject(new Error('full'))
  await act(async () => {
    shell.current.prefs.chooseDensity('compact')
    await shell.current.prefs.writePreference({})
  })
  const { toast } = shell.current.toasts
  expect([toast?.severity, toast?.action]).toEqual(['error', undefined])
  act(() => shell.current.reportKept(true))
  expect(shell.current.toasts.toast).toBe(toast)
})

test('a failure is reported, and told with an offer to report it or to see the work that was refused', () => {
  const { shell, diagnostics, run } = openShell()
  act(() => shell.current.failed('ancestors', new Error('offline')))
  expect(shell.current.toasts.toast).toBeUndefined()

  act(() => shell.current.failed('share', new Error('offline'), 'shell.placeUnknown'))
  shell.current.toasts.toast?.action?.onClick()
  expect(run).toHaveBeenCalledWith(
    expect.objectContaining({ where: 'share', key: 'shell.placeUnknown', message: 'offline' }),
  )

  const answer = { refused: 'shell.scopeMoved' }
  tagRefusal(answer, 1)
  const openWork = vi.fn()
  shell.current.openWork.current = openWork
  act(() => {
    try {
      landed(answer, { path: 'north' })
    } catch (cause) {
      shell.current.failed('move', cause, 'shell.placeUnknown')
    }
  })
  shell.current.toasts.toast?.action?.onClick()
  expect(openWork).toHaveBeenCalled()
  expect(diagnostics.report).toHaveBeenCalledTimes(3)
})

test('the shell wears the colour of its source only where that reads as one', () => {
  expect(openShell({}, '#800080').shell.current.prefs.theme.tokens?.shades).toBeDefined()
  const grey = openShell({}, '#888888')
  expect(grey.shell.current.prefs.theme.tokens?.shades).toBeUndefined()
  expect(grey.diagnostics.report).toHaveBeenCalledOnce()
})
