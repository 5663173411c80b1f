/*
 * Looks for an installed Chromium or a browser built on it by trying a list of candidate paths in
 * order. The first that may be executed wins, and undefined means none was found.
 */
import { accessSync, constants } from 'node:fs'
import { delimiter, join } from 'node:path'

const PROGRAMS = [
  'chromium',
  'chromium-browser',
  'google-chrome',
  'google-chrome-stable',
  'microsoft-edge',
  'chrome.exe',
  'msedge.exe',
]

/** The Chromium in CHROMIUM_PATH, else the first one on PATH or in the usual places. */
export function findEngine(environment: NodeJS.ProcessEnv = process.env): string | undefined {
  const { CHROMIUM_PATH, PATH = '', PROGRAMFILES = '', LOCALAPPDATA = '' } = environment
  // Folders come before names: with PATH "/a:/b", /a/msedge.exe is tried before /b/chromium. A
  // CHROMIUM_PATH that cannot be executed falls through to the rest.
  const places = [
    ...(CHROMIUM_PATH ? [CHROMIUM_PATH] : []),
    ...PATH.split(delimiter).flatMap((folder) => PROGRAMS.map((name) => join(folder, name))),
    '/Applications/Chromium.app/Contents/MacOS/Chromium',
    '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
    '/Applications/Microsoft Edge.app/Contents/MacOS/Microsoft Edge',
    join(LOCALAPPDATA, 'Chromium/Application/chrome.exe'),
    join(PROGRAMFILES, 'Google/Chrome/Application/chrome.exe'),
    join(`${PROGRAMFILES} (x86)`, 'Microsoft/Edge/Application/msedge.exe'),
  ]
  return places.find((place) => {
    try {
      // Throws instead of returning false, hence the catch.
      accessSync(place, constants.X_OK)
      return true
    } catch {
      return false
    }
  })
}
