import { expect, test } from 'vitest'

import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { vennmarkWater } from '#renderer/sources/examples/vennmarkWater.ts'
import { TOOL_NAMES } from '#shared/agentTools/toolNames.ts'
import type { JsonRecord } from '#shared/files/jsonRecord.ts'
import { connectAgent } from '#test/drivers/agentDriver.ts'
import { EVERY_CALL } from '#test/drivers/everyCall.ts'

import type { RendererOperations } from '../session/rendererOperations.ts'
import { jsonIn } from './jsonAnswer.ts'

/** A screen that shows whatever it is asked for. */
const RENDERER: RendererOperations = {
  show: async () => {},
  tidy: async () => {},
  route: async () => {},
  capture: async () => new Uint8Array(),
  sheet: async () => ({ png: new Uint8Array(), width: 800, height: 600, pixelRatio: 1 }),
  focus() {},
  selected: () => undefined,
  drawn: () => undefined,
  colourBy: () => undefined,
}

test('every tool does its work on an organisation, and what it changes in the open scope can be undone', async () => {
  const { scopes, people = [] } = vennmarkWater(ROOT_SCOPE)
  const held = scopes.map(({ path, model, kind, unitTypeId, relevantTo }) => [
    path,
    { ...model, kind, unitTypeId, relevantTo },
  ])
  const tried: string[] = []
  for (const [open, calls] of EVERY_CALL) {
    const { answer, person } = await connectAgent({
      scopes: Object.fromEntries(held),
      open,
      people,
      session: {
        renderer: RENDERER,
        addImage: async () => {},
        me: () => 'p-ada',
        makeId: (prefix) => `${prefix}-${crypto.randomUUID()}`,
      },
    })
    let made: JsonRecord = {}
    for (const [tool, args] of Object.entries(calls)) {
      tried.push(tool)
      const [before, steps] = [person.current(), person.history().length]
      const said = await answer(tool, typeof args === 'function' ? args(made) : args)
      expect({ tool, ...said }).toMatchObject({ tool, ok: true })
      made = jsonIn(said) ?? {}

      const [step, ...more] = person.history().slice(steps)
      expect(more).toEqual([])
      if (!step || step.barrier) continue
      person.undo()
      expect({ tool, model: person.current() }).toEqual({ tool, model: before })
      person.redo()
    }
  }
  expect(tried.toSorted()).toEqual(TOOL_NAMES.toSorted())
})
