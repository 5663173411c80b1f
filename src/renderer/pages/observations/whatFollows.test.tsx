import { expect, test } from 'vitest'

import { newSolution } from '#renderer/model/analysis/solutions.ts'
import { newAdr } from '#renderer/model/decisions/decisions.ts'
import { translator } from '#shared/words/translate.ts'
import { openWorkspace } from '#test/drivers/openWorkspace.tsx'

import { useWhatFollows } from './useWhatFollows.ts'

const t = translator('en')
const date = '2026-01-01'
const held = newAdr({ id: 'adr', number: 4, title: 'Buy the log', date, t })
const solution = {
  ...newSolution({ id: 'so', number: 1, title: 'One log', date, t }),
  decision: 'gone',
  plan: 'gone',
}

test('a solution whose decision and plan are gone gets new ones, once, and leads to each', async () => {
  const drawn: { follows?: ReturnType<typeof useWhatFollows> } = {}
  const Probe = () => {
    Object.assign(drawn, { follows: useWhatFollows() })
    return null
  }
  const { act, frame, model } = await openWorkspace(
    { decisions: [held], solutions: [solution] },
    { children: <Probe /> },
  )
  const placesOf = async (follow: 'onDecide' | 'onStartPlan') => {
    await act(() => drawn.follows?.[follow]?.('so'))
    return frame.get().place
  }
  const [decision, plan] = [await placesOf('onDecide'), await placesOf('onStartPlan')]
  expect([decision.page, plan.page]).toEqual(['decisions', 'plan'])
  const after = model()
  expect(after).toMatchObject({
    decisions: [held, { id: decision.id, number: 5, title: 'One log', status: 'proposed' }],
    transitions: [{ id: plan.id, number: 1, decisions: [decision.id] }],
    solutions: [{ decision: decision.id, plan: plan.id }],
  })
  await placesOf('onDecide')
  await placesOf('onStartPlan')
  expect(model()).toEqual(after)
})
