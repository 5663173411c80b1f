import { render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'

import { type BlockFactsValue, BlockFactsProvider } from './blockFacts.ts'
import { BlockFacts } from './BlockFacts.tsx'

test('an element leads to the blocks that it was chosen for, in their own scope', async () => {
  const openBlock = vi.fn<BlockFactsValue['openBlock']>()
  const chosen = { block: 'b1', blockName: 'Sign-in', sbb: 'Gate', scope: 'it', scopeName: 'IT' }
  const chosenAs = (id: string) => (id === 'gate' ? [chosen] : [])
  const { container } = render(
    <BlockFactsProvider value={{ chosenAs, openBlock }}>
      <BlockFacts element={{ id: 'gate', kind: 'application' }} />
      <BlockFacts element={{ id: 'crm', kind: 'application' }} />
    </BlockFactsProvider>,
  )
  expect(container.textContent).toBe('Chosen as Gate for Sign-in in IT. See the evaluation')
  await userEvent.click(screen.getByRole('button'))
  expect(openBlock).toHaveBeenCalledExactlyOnceWith('b1', 'it')
})
