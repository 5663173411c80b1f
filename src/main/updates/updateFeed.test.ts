/*
 * Checks the rules for registering a feed: once, with https addresses, and before updates start.
 * The module keeps its state in variables, so each test imports it afresh after the reset.
 */
import { beforeEach, expect, test, vi } from 'vitest'

const FEED = { url: 'https://example.com/feed', page: 'https://example.com', key: '' }

// Each run of the host registers its one feed anew.
beforeEach(() => void vi.resetModules())

test('a build registers one feed, with secure addresses', async () => {
  const { registerUpdateFeed, settledFeed } = await import('./updateFeed.ts')
  // The refused feed leaves nothing behind, or the next registration would fail as a second one.
  expect(() => registerUpdateFeed({ ...FEED, page: 'http://example.com' })).toThrow('http://example.com')
  registerUpdateFeed(FEED)
  expect(() => registerUpdateFeed(FEED)).toThrow('registered already')
  expect(settledFeed()).toBe(FEED)
})

test('a feed that comes after the start is a mistake of the build', async () => {
  const { registerUpdateFeed, settledFeed } = await import('./updateFeed.ts')
  expect(settledFeed()).toBeUndefined()
  expect(() => registerUpdateFeed(FEED)).toThrow('started already')
})
