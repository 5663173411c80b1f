import { render, screen, waitFor } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { useSyncExternalStore } from 'react'
import { expect, test, vi } from 'vitest'

import type { SourceProblem } from '#renderer/shell/sources/sourceProvider.ts'
import { hostedServer } from '#test/drivers/hostedServer.ts'

import { registerHostedStrings } from '../words/hostedWords.ts'
import { connectAsking, type ConnectAsking } from './connectAsking.ts'
import { ConnectDialog } from './ConnectDialog.tsx'
import { rememberServer } from './knownServers.ts'
import { servedDrawingOrigin, servedEnvironment, servedWelcome } from './servedPage.ts'

registerHostedStrings()

const problems: SourceProblem[] = []

function Asked({ asking }: { asking: ConnectAsking }) {
  const question = useSyncExternalStore(asking.onChange, asking.asked)
  if (!question) return null
  return (
    <ConnectDialog
      question={question}
      report={() => {}}
      reload={async () => true}
      onReport={(problem) => problems.push(problem)}
    />
  )
}

function shown() {
  const asking = connectAsking(() => {})
  render(<Asked asking={asking} />)
  return asking
}

const address = () => screen.findByRole<HTMLInputElement>('textbox')

test('an address that does not answer stays in its field, and the next one opens', async () => {
  const { origin } = await hostedServer()
  const asking = shown()
  const [first, second] = [asking.request(), asking.request()]
  expect(await first).toBeUndefined()

  const person = userEvent.setup()
  vi.spyOn(globalThis, 'fetch').mockRejectedValueOnce(new TypeError('no network'))
  await person.type(await address(), 'gone.example{Enter}')
  expect((await screen.findByRole('alert')).textContent).toContain('There was no answer')
  await person.click(screen.getByRole('button', { name: 'Report this problem' }))
  expect(problems).toMatchObject([{ where: 'hosted.connect', key: 'unreachable' }])

  expect((await address()).value).toBe('gone.example')
  await person.clear(await address())
  await person.type(await address(), `${origin}{Enter}`)
  expect(await second).toMatchObject({ server: origin, welcome: { type: 'welcome' } })
  expect(screen.queryByRole('dialog')).toBeNull()
})

test('the server of a link is proposed, and the remembered one can be forgotten', async () => {
  rememberServer('https://ours.example')
  const asking = shown()
  const person = userEvent.setup()
  void asking.request()
  expect((await address()).value).toBe('https://ours.example')
  await person.click(screen.getByRole('button', { name: 'Forget this server' }))
  expect((await address()).value).toBe('')

  rememberServer('https://ours.example')
  history.replaceState(null, '', '?server=https://theirs.example/a')
  const linked = asking.request()
  await waitFor(async () => expect((await address()).value).toBe('https://theirs.example'))
  expect(screen.queryByRole('button', { name: 'Forget this server' })).toBeNull()
  await person.click(screen.getByRole('button', { name: 'Cancel' }))
  expect(await linked).toBeUndefined()
  history.replaceState(null, '', '?')
})

test('the desktop lists its servers with what waits for each', async () => {
  const recent = ['https://a.example', 'https://b.example']
  const asked = vi.fn(async (channel: string, of?: { readonly drop?: string; readonly key?: string }) => {
    if (channel === 'hook:hosted:server') return { recent: recent.filter((each) => each !== of?.drop) }
    return { steps: of?.key === 'https://a.example ' ? [{ changeId: '1', scope: '', command: {} }] : [] }
  })
  vi.stubGlobal('desktop', { invokeHook: asked })
  void shown().request()
  expect((await screen.findByText('1 change waits for it')).parentElement?.textContent).toContain('a.example')
  const takeOff = screen.getByRole('button', { name: /^Take https:\/\/a.example off/ })
  asked.mockRejectedValueOnce(new Error('disk full'))
  await userEvent.click(takeOff)
  expect((await screen.findByRole('alert')).textContent).toContain('https://a.example')
  expect(screen.getAllByRole('listitem')).toHaveLength(2)
  await userEvent.click(takeOff)
  await waitFor(() => expect(screen.getAllByRole('listitem')).toHaveLength(1))
  expect(screen.queryByRole('alert')).toBeNull()
})

test('only the page of a server itself may carry its greeting', () => {
  expect([servedEnvironment(), servedDrawingOrigin()]).toEqual([undefined, undefined])
  const welcome = JSON.stringify({ type: 'welcome', protocol: 1, coreCommit: 'c', generation: 16 })
  render(
    <>
      <meta name="tolmar-environment" content="https://a.example" data-drawing-origin="javascript://x" />
      <script type="application/json" id="tolmar-welcome">
        {welcome}
      </script>
    </>,
  )
  expect(servedEnvironment()).toBe('https://a.example')
  expect(servedDrawingOrigin()).toBeUndefined()
  expect(servedWelcome('https://a.example')).toMatchObject({ generation: 16, you: null })
  expect(servedWelcome('https://b.example')).toBeUndefined()
})
