import { refused } from '#shared/agentTools/agentAnswer.ts'

/** Showing something else would take away what the person is writing. */
export const DRAFT_OPEN = refused(
  'agent.draftOpen',
  'the person is writing something not yet saved on the screen that is up',
)
