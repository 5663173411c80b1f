import { plainFamily } from '../commands/plainFamily.ts'

export const PLAN_COMMANDS = plainFamily('transitions', {
  fields: {
    number: true,
    title: true,
    status: true,
    from: true,
    to: true,
    owner: true,
    initiative: true,
    doneOn: true,
    elements: true,
    decisions: true,
    milestones: true,
    moves: true,
    body: true,
  },
  lists: ['elements', 'decisions', 'milestones'],
})
