import type { Calls } from '../calls/call.ts'
import { createView } from './createView.ts'
import { updateView } from './updateView.ts'

export const viewCalls = {
  'diagram.create': { change: createView },
  'diagram.update': { change: updateView },
} satisfies Calls
