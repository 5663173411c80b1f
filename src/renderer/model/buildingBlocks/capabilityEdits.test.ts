import { expect, test } from 'vitest'

import type { BlockCapability } from '../kinds/buildingBlock.ts'
import { withCapability } from './capabilityEdits.ts'

const aspect = { scope: '', id: 'open', number: 1 }
const login: BlockCapability = { id: 'login', text: 'Login', must: true, function: 'f', aspect }
const block = (...others: BlockCapability[]) => ({
  capabilities: [login, ...others],
  description: '### Login\n\nOnce\n',
})

test('a capability takes its chapter along when it is renamed, and keeps the function that it serves', () => {
  expect(withCapability(block(), 'login', { text: ' Sign in ', must: false }, [])).toEqual({
    capabilities: [{ id: 'login', text: 'Sign in', function: 'f' }],
    description: '### Sign in\n\nOnce\n',
  })
  expect(withCapability(block(), 'login', { text: 'Login', must: true, aspect }, [])).toEqual({
    capabilities: [login],
  })
  expect(withCapability(block(), 'gone', { text: 'X', must: false }, [])).toBeUndefined()
})

test('the other capability of the same words keeps the chapter', () => {
  const twin = { id: 'twin', text: 'Login' }
  const renamed = withCapability(block(twin), 'login', { text: 'Sign in', must: true }, ['## Requirements'])
  expect(renamed?.description).toBe('### Login\n\nOnce\n\n## Requirements\n\n### Sign in\n\nOnce\n')
})
