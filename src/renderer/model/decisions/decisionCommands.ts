import { plainFamily } from '../commands/plainFamily.ts'

export const DECISION_COMMANDS = plainFamily('decisions', {
  fields: {
    number: true,
    title: true,
    status: true,
    date: true,
    body: true,
    subjectId: true,
    supersedes: true,
    supersededBy: true,
    reason: true,
    proposedBy: true,
    proposedAs: true,
    signers: true,
    chooses: true,
  },
  lists: ['signers'],
})
