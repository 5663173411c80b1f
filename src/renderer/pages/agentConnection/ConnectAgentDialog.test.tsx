import { render, screen, waitFor } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'

import type { AgentServerState } from '#renderer/shell/agentServer/useAgentServer.ts'
import { AppAround } from '#test/drivers/frameDriver.tsx'

import { ConnectAgentDialog } from './ConnectAgentDialog.tsx'

const LISTENING = { kind: 'listening', port: 7000, token: 'f00d', mode: 'both' } as const

function connect(status: AgentServerState['status']) {
  const copyText = vi.fn<(text: string) => Promise<void>>(async () => {})
  const changeEnabled = vi.fn<(on: boolean) => Promise<void>>()
  const agentServer = { ...(status && { status }), dialogOpen: true, changeEnabled }
  const options = {
    parts: { agentServer: agentServer as unknown as AgentServerState },
    props: { hostControls: { copyText } as never },
  }
  render(
    <AppAround options={options}>
      <ConnectAgentDialog />
    </AppAround>,
  )
  return { copyText, changeEnabled }
}

test('the text for each agent has the address and the token, and is what Copy copies', async () => {
  const { copyText } = connect(LISTENING)
  for (const tab of screen.getAllByRole('tab')) {
    await userEvent.click(tab)
    const text = screen.getByRole('tabpanel').textContent
    expect(text).toContain('http://127.0.0.1:7000/mcp')
    expect(text).toContain('Bearer f00d')
    await userEvent.click(screen.getByRole('button', { name: /Cop/ }))
    expect(copyText).toHaveBeenLastCalledWith(text)
  }
  await waitFor(() => expect(screen.getByRole('button', { name: 'Copied' })).toBeTruthy())
})

test('a server that is off shows its switch alone', async () => {
  const { changeEnabled } = connect({ kind: 'off' })
  expect(screen.queryByRole('tablist')).toBeNull()
  await userEvent.click(screen.getByRole('switch'))
  expect(changeEnabled).toHaveBeenCalledWith(true)
})

test('where no server can run, the dialog leads to the app that has one', () => {
  connect(undefined)
  expect(screen.queryByRole('switch')).toBeNull()
  // There is no address yet where the desktop app could be had.
  expect(screen.queryByRole('link')).toBeNull()
})
