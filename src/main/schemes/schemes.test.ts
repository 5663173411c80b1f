/*
 * Serves a temporary folder through fileResponse, once as pages and once as the drawing editor,
 * and checks status, type, body and headers; then checks which named origins policyForDocument
 * lets into the policy. The folder is filled once before the tests and removed after them, and the
 * tests only read it.
 */
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'

import { afterAll, beforeAll, expect, test } from 'vitest'

import { policyForDocument } from './contentPolicy.ts'
import { drawingFiles } from './drawingScheme.ts'
import { pageFiles } from './pageScheme.ts'
import { fileResponse } from './servedFile.ts'

let folder: string

beforeAll(() => {
  folder = mkdtempSync(join(tmpdir(), 'pages-'))
  mkdirSync(join(folder, 'site', 'help'), { recursive: true })
  // The page types do not list .webp, so a.webp brings out the fallback type
  // application/octet-stream.
  const files = { 'index.html': 'home', 'help/index.html': 'help', 'app.js': 'run()', 'a.webp': 'picture' }
  for (const [name, text] of Object.entries(files)) writeFileSync(join(folder, 'site', name), text)
  writeFileSync(join(folder, 'site', 'PreConfig.js'), "at('__DRAWING_ORIGIN__')")
  // Lies beside the served folder, so "..%2fsecret.txt" names a file that exists and the 403 comes
  // from the path check.
  writeFileSync(join(folder, 'secret.txt'), 'secret')
})
afterAll(() => rmSync(folder, { recursive: true }))

// "/help/" ends in a slash and gets index.html, while "/help" names the directory itself, which
// cannot be read as a file: 404. URL parsing leaves "%2f" encoded, so the ".." survives until
// locateWithin decodes it and finds that it leads out. "%E0%A4%A" is broken encoding, on which
// decodeURIComponent throws: also 403.
test.each([
  { address: 'app://local/', status: 200, body: 'home', type: 'text/html' },
  { address: 'app://local/help/?lang=nl', status: 200, body: 'help', type: 'text/html' },
  { address: 'app://local/app.js', status: 200, body: 'run()', type: 'text/javascript' },
  { address: 'app://local/a.webp', status: 200, body: 'picture', type: 'application/octet-stream' },
  { address: 'app://local/gone.js', status: 404, body: 'not found', type: 'text/plain' },
  { address: 'app://local/help', status: 404, body: 'not found', type: 'text/plain' },
  { address: 'app://other/', status: 404, body: 'not found', type: 'text/plain' },
  { address: 'app://local/..%2fsecret.txt', status: 403, body: 'forbidden', type: 'text/plain' },
  { address: 'app://local/%E0%A4%A', status: 403, body: 'forbidden', type: 'text/plain' },
])('$address answers $status $body', async ({ address, status, body, type }) => {
  const served = pageFiles(join(folder, 'site'), () => "default-src 'self'")
  const response = await fileResponse(served, address)
  expect({ status: response.status, type: response.headers.get('Content-Type') }).toEqual({ status, type })
  expect(await response.text()).toBe(body)
  if (status !== 200) return
  expect(response.headers.get('Content-Security-Policy')).toBe("default-src 'self'")
  expect(response.headers.get('X-Content-Type-Options')).toBe('nosniff')
})

test("the editor's configuration is told its own origin, and missing files are logged", async () => {
  const lines: string[] = []
  const log = (_: string, line: string) => lines.push(line)
  const served = drawingFiles(join(folder, 'site'), 'http://drawing.localhost', log)
  const response = await fileResponse(served, 'drawing://local/PreConfig.js')
  expect(await response.text()).toBe("at('http://drawing.localhost')")
  expect(lines).toEqual([])
  // The folder is checked when drawingFiles is called, so the line is logged without a request.
  drawingFiles(join(folder, 'elsewhere'), '', log)
  expect(lines).toEqual([expect.stringContaining(join(folder, 'elsewhere'))])
})

test('named origins join the policy, those that could smuggle in a directive do not', () => {
  const lines: string[] = []
  const policyFor = policyForDocument((_, line) => lines.push(line))
  // The first two are a scheme and a host, one with a port: 2 origins, 1 of them for pictures. The
  // third has a path and the fourth a semicolon, spaces and quotes, none of which the origin
  // pattern admits.
  const named = [
    { origin: 'https://work.example', pictures: true },
    { origin: 'wss://work.example:8443' },
    { origin: 'https://work.example/path' },
    { origin: "https://a; script-src 'unsafe-inline'" },
  ]
  const policy = policyFor(named)
  // Each file of a page asks, and the log would hold nothing else.
  expect(policyFor(named)).toBe(policy)
  expect(policy).toContain("connect-src 'self' data: blob: https://work.example wss://work.example:8443;")
  expect(policy).toContain("img-src 'self' data: blob: https://work.example;")
  // Three lines although the policy was made twice, because an unchanged list is not logged again.
  expect(lines).toEqual([
    'csp: 2 origins, 1 for pictures',
    'csp: refused origin https://work.example/path',
    "csp: refused origin https://a; script-src 'unsafe-inline'",
  ])
})
