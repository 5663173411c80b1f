/*
 * These tests check, on plain data and without a network, which file of a release suits a machine
 * and which release of a list counts as the newest. The table runs the choice of a file on names
 * alone. The last test sends raw records through the whole reading, where that same choice settles
 * the download address.
 */
import { expect, test } from 'vitest'

import { pickDownloadAsset, readNewestRelease } from './releaseFeed.ts'

test.each([
  { names: ['app-x64.dmg', 'app-arm64.dmg'], platform: 'darwin', arch: 'arm64', picked: 'app-arm64.dmg' },
  { names: ['app.dmg', 'app.exe'], platform: 'darwin', arch: 'arm64', picked: 'app.dmg' },
  { names: ['app-x64.dmg'], platform: 'darwin', arch: 'arm64', picked: undefined },
  { names: ['app-x86_64.exe'], platform: 'win32', arch: 'ia32', picked: undefined },
  {
    names: ['app.deb', 'App-x86_64.AppImage'],
    platform: 'linux',
    arch: 'x64',
    picked: 'App-x86_64.AppImage',
  },
  { names: ['app.deb'], platform: 'linux', arch: 'x64', picked: undefined },
  { names: ['app.exe'], platform: 'freebsd', arch: 'x64', picked: undefined },
])('on $platform $arch, $names offer $picked', ({ names, picked, ...machine }) => {
  // The address plays no part in the choice, so an empty one will do here.
  const files = names.map((name) => ({ name, url: '' }))
  expect(pickDownloadAsset(files, machine)?.name).toBe(picked)
})

test('the newest release that reads is taken, with secure addresses only', () => {
  const page = 'https://example.com/r'
  const installer = (browser_download_url: string) => [{ name: 'a.AppImage', browser_download_url }]
  const releases = [
    { tag_name: 'v1.2', html_url: page, assets: installer('https://example.com/a') },
    { tag_name: 'v1.3', html_url: page, assets: installer('http://example.com/a') },
    { tag_name: 'v1.4', html_url: 'http://example.com' },
    { tag_name: 'v1.5', html_url: page, draft: true },
    { tag_name: 'nightly', html_url: page },
  ]
  const machine = { platform: 'linux', arch: 'x64' }
  // Version 1.3 wins because 1.4 has a page address without https and 1.5 is a draft; "nightly"
  // must not win either. The installer of 1.3 has an http address, so it is dropped and the page
  // takes its place.
  expect(readNewestRelease(releases, machine)).toEqual({ version: '1.3', pageUrl: page, downloadUrl: page })
  expect(readNewestRelease(releases.slice(0, 1), machine)?.downloadUrl).toBe('https://example.com/a')
  expect(readNewestRelease({}, machine)).toBeUndefined()
})
