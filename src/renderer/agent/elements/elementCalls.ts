import type { Calls } from '../calls/call.ts'
import { addElement } from './addElement.ts'
import { updateElement } from './updateElement.ts'

export const elementCalls = {
  'element.add': { change: addElement },
  'element.update': { change: updateElement },
} satisfies Calls
