import { render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'

import type { BlocksAccess } from '#renderer/records/buildingBlocks/blocksAccess.ts'
import { BlocksProvider } from '#renderer/records/buildingBlocks/blocksContext.ts'
import type { BlockChange } from '#renderer/records/buildingBlocks/blockWrites.ts'
import { translator } from '#shared/words/translate.ts'
import { InApp } from '#test/drivers/frameDriver.tsx'

import { BlockProvider, type BlockUp } from '../blockContext.ts'
import { CapabilityPanel } from './CapabilityPanel.tsx'

const t = translator('en')

test('whoever renames a capability that a colleague names meanwhile hears of that name, and can give it back', async () => {
  const writeAhead = vi.fn<(change: BlockChange) => void>()
  const blockWith = (text: string) => ({
    id: 'log',
    kind: 'buildingBlock' as const,
    name: 'Log',
    lifecycle: 'live' as const,
    capabilities: [{ id: 'order', text }],
  })
  const panel = (text: string) => (
    <BlocksProvider value={{} as BlocksAccess}>
      <BlockProvider value={{ row: { scope: '', block: blockWith(text) }, writeAhead } as unknown as BlockUp}>
        <CapabilityPanel id="order" comparedAt={undefined} onEdit={() => {}} onClose={() => {}} />
      </BlockProvider>
    </BlocksProvider>
  )
  const { rerender } = render(panel('Order'), { wrapper: InApp })
  await userEvent.click(screen.getByRole('button', { name: 'Rename: Order' }))
  await userEvent.keyboard('Mine')
  rerender(panel('Theirs'))
  await userEvent.keyboard('{Enter}')
  expect(screen.getByText(t('common.namedMeanwhile', { name: 'Theirs' }))).toBeTruthy()
  await userEvent.click(screen.getByRole('button', { name: 'Undo' }))
  const named = writeAhead.mock.calls.map(([change]) => change(blockWith('Mine'))?.capabilities?.[0]?.text)
  expect(named).toEqual(['Mine', 'Theirs'])
})
