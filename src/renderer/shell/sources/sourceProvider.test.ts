/*
 * Exercises the registry of source providers, from registering a kind to opening a place through
 * it, and then the swap of one source for another in a shell. The registry lives in its module, so
 * a kind registered in one test is still there in the next; registering it again changes nothing.
 * The last test needs no registry and works on plain objects.
 */
import { expect, test } from 'vitest'

import { isPage } from '#shared/places/pages.ts'

import { openSource, openSourceNow } from './openSource.ts'
import type { ProviderParts } from './providerParts.ts'
import { type Shell, overSource } from './shell.ts'
import {
  type SourceProvider,
  registerSourceProvider,
  registeredConnects,
  sourceSayings,
} from './sourceProvider.ts'

const base = { diagnostics: { report() {}, recent: () => [] } }
const parts = (key: string) => ({ source: { provider: 'shed', name: '', key } }) as ProviderParts
const page = (name: string) => ({ page: name, tabs: [], Page: () => null })

const shed: SourceProvider<string> = {
  kind: 'shed',
  labelKey: 'shed.label',
  describeKey: 'shed.describe',
  pages: [page('shedShelves')],
  statusOf: ({ status }) => status,
  open: parts,
}

test('the first provider of a kind stands, and brings its pages and texts', () => {
  registerSourceProvider(shed)
  // Returns early because 'shed' is already held, so neither the label 'other' nor the page
  // shedRoof is stored.
  registerSourceProvider({ ...shed, labelKey: 'other', pages: [page('shedRoof')] })
  registerSourceProvider({ ...shed, kind: 'barn', connect: { labelKey: 'barn', open: async () => '' } })

  const source = { provider: 'shed', name: '', key: '' }
  expect(sourceSayings(source)).toEqual({ labelKey: 'shed.label', describeKey: 'shed.describe' })
  expect(['shedShelves', 'shedRoof'].map(isPage)).toEqual([true, false])
  expect(registeredConnects().map(({ kind }) => kind)).toEqual(['barn'])
})

test('a place opens through the provider of its kind, with the status that this gives', async () => {
  registerSourceProvider(shed)
  registerSourceProvider({ ...shed, kind: 'far', open: async (key: string) => parts(key) })

  // What `parts` returns holds a source and no status, so the status expected here has to come
  // from the provider's `statusOf`.
  const opened = { source: { key: 'a' }, sourceStatus: shed.statusOf }
  expect(openSourceNow('shed', 'a', base)).toMatchObject(opened)
  expect(await openSource('far', 'a', base)).toMatchObject(opened)
  expect(() => openSourceNow('far', 'a', base)).toThrow("the 'far' source opens asynchronously")
  // An unknown kind throws during the call itself, not through a rejected promise, which is why
  // nothing is awaited here.
  expect(() => openSource('moon', 'a', base)).toThrow("no source provider is registered for 'moon'")
})

test('nothing of the source before stays in the shell but its preferences', () => {
  const before = {
    ...parts('a'),
    changes: () => () => {},
    again: () => 'a',
    preferences: { id: 'mine' },
    hostControls: { id: 'browser' },
  } as unknown as Shell
  const over = overSource(before, parts('b'))
  expect(over).toMatchObject({
    source: { key: 'b' },
    preferences: { id: 'mine' },
    hostControls: { id: 'browser' },
  })
  // Undefined only when both are missing, so this one line covers `changes` and `again`.
  expect(over.changes ?? over.again).toBeUndefined()
})
