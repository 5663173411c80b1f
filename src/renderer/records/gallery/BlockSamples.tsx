import { useState } from 'react'

import { patched } from '#renderer/model/commands/recordChanges.ts'
import { startedEvaluation } from '#renderer/model/evaluations/evaluationCommands.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { Evaluation } from '#renderer/model/kinds/evaluation.ts'

import { EvaluationGrid } from '../buildingBlocks/EvaluationGrid.tsx'
import { RequirementsGrid } from '../buildingBlocks/RequirementsGrid.tsx'

const BLOCK: Element = {
  id: 'exchange',
  kind: 'buildingBlock',
  name: 'Exchange of messages',
  lifecycle: 'live',
  capabilities: [
    { id: 'order', text: 'Keeps the order of messages', must: true },
    { id: 'again', text: 'Sends again what was missed' },
    { id: 'sealed', text: 'Versiegelt personenbezogene Daten auf dem ganzen Weg', must: true },
    { id: 'many', text: 'Takes 30 million messages a day' },
  ],
  contexts: [
    { id: 'registers', name: 'Registers that tell what changed', needs: { order: 4, again: 3, sealed: 2 } },
    { id: 'devices', name: 'Devices in the street', needs: { sealed: 4, many: 4 } },
  ],
  sbbs: [
    { id: 'log', name: 'Event log of our own', sort: 'inHouse', status: 'inUse' },
    {
      id: 'rented',
      name: 'Rented event service',
      supplier: 'Rinkelwade',
      sort: 'service',
      status: 'evaluated',
    },
  ],
}
const EVALUATION: Evaluation = {
  ...startedEvaluation({ scope: '', id: BLOCK.id }, ['registers']),
  options: ['rented', 'log'],
  coverage: {
    log: { order: { level: 4 }, again: { level: 2, how: 'Keeps six hours' }, sealed: { level: 4 } },
    rented: { order: { level: 3 }, again: { level: 4 }, sealed: { level: 4 } },
  },
  chosen: 'log',
}

export function BlockRequirements() {
  const [block, write] = useState(BLOCK)
  return (
    <RequirementsGrid
      block={block}
      onChange={(change) => write(patched(block, change(block) ?? {}).record)}
      onOpenCapability={() => {}}
    />
  )
}

export function BlockEvaluation() {
  const [evaluation, write] = useState(EVALUATION)
  return (
    <EvaluationGrid
      block={BLOCK}
      evaluation={evaluation}
      onChange={(change) => {
        write(change(evaluation))
        return Promise.resolve(true)
      }}
    />
  )
}
