import type { Calls } from '../calls/call.ts'
import { currentProject } from './currentProject.ts'

export const scopeReads = {
  'project.current': { read: currentProject },
} satisfies Calls
