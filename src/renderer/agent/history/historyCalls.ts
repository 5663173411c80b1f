import type { Calls } from '../calls/call.ts'
import { listActivity } from './listActivity.ts'
import { undoSession, undoSteps } from './undoSteps.ts'

export const historyCalls = {
  'activity.list': { inSession: listActivity },
  undo: {
    inSession: ({ steps, session: whole }, session, { shell }) =>
      whole ? undoSession(session, shell) : undoSteps(steps ?? 1, session, shell),
  },
} satisfies Calls
