import type { Calls } from '../calls/call.ts'
import { addElement } from './addElement.ts'
import { claimFunction } from './claimFunction.ts'
import { removeElement, removeUnitAcross } from './removeElement.ts'
import { updateElement } from './updateElement.ts'

export const elementCalls = {
  'element.add': { change: addElement },
  'element.remove': { change: removeElement, across: removeUnitAcross },
  'element.update': { change: updateElement },
  'function.claim': { change: claimFunction },
} satisfies Calls
