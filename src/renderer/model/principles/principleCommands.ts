import { plainFamily } from '../commands/plainFamily.ts'
import { principleRefusal } from './principleRefusal.ts'

export const PRINCIPLE_COMMANDS = plainFamily('principles', {
  fields: {
    number: true,
    title: true,
    statement: true,
    rationale: true,
    implications: true,
    keywords: true,
    aspects: true,
    lastAspect: true,
    groups: true,
    regime: true,
    status: true,
    question: true,
    acceptedOn: true,
    relations: true,
    sharpened: true,
    mergedInto: true,
  },
  lists: ['aspects', 'groups'],
  refuses: ({ next, held }) => principleRefusal(next, held),
})
