import { plainFamily } from '../commands/plainFamily.ts'
import { same } from '../lists/sameData.ts'
import { isMerged, isMoved } from './observationStates.ts'
import { rootRefusal } from './rootRefusal.ts'

const observations = plainFamily('observations', {
  fields: {
    number: true,
    title: true,
    date: true,
    where: true,
    about: true,
    by: true,
    impact: true,
    tone: true,
    bright: true,
    shared: true,
    recordedBy: true,
    seen: true,
    archived: true,
    noted: true,
    body: true,
    history: true,
  },
  lists: ['history'],
  refuses({ next, held, patch = {} }) {
    if (!held) return undefined
    // What is written in it is read only where it has gone. Where that is may still change.
    const isMergedStill = isMerged(held) && isMerged(next) && !same(Object.keys(patch), ['history'])
    if (isMergedStill || (isMoved(held) && isMoved(next))) return 'command.gone'
    return same(held.recordedBy, next.recordedBy) ? undefined : 'command.recordedByFixed'
  },
})

const causes = plainFamily('causes', {
  fields: {
    number: true,
    title: true,
    state: true,
    root: true,
    body: true,
    explains: true,
    history: true,
  },
  lists: ['explains'],
  refuses: ({ model, held, patch }) => (held && patch ? rootRefusal(model, held, patch) : undefined),
})

const solutions = plainFamily('solutions', {
  fields: {
    number: true,
    title: true,
    state: true,
    addresses: true,
    benefit: true,
    cost: true,
    validatedWith: true,
    attempts: true,
    noneKnown: true,
    whyNow: true,
    waived: true,
    droppedFrom: true,
    dropNote: true,
    decision: true,
    plan: true,
    body: true,
    history: true,
  },
  lists: ['addresses', 'validatedWith', 'attempts', 'history'],
})

const experiments = plainFamily('experiments', {
  fields: {
    number: true,
    title: true,
    tests: true,
    strength: true,
    hypothesis: true,
    measure: true,
    where: true,
    by: true,
    from: true,
    to: true,
    result: true,
    outcome: true,
    body: true,
  },
  lists: ['tests'],
})

export const ANALYSIS_COMMANDS = { ...observations, ...causes, ...solutions, ...experiments }
