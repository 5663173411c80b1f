/*
 * Gathers the board tools under the names that the agent calls them by. The arranging calls come
 * in ready made, while the other functions are wrapped as changes here.
 */
import type { Calls } from '../calls/call.ts'
import { arrangeCalls } from './arrangeCards.ts'
import { groupElements, ungroupElements } from './domainGroupCalls.ts'
import { placeBeside } from './placeBeside.ts'
import { drawElement, placeElement, undrawElement } from './placeElement.ts'

export const boardCalls = {
  ...arrangeCalls,
  'element.draw': { change: drawElement },
  'element.place': { change: placeElement },
  'element.undraw': { change: undrawElement },
  group: { change: groupElements },
  placeNextTo: { change: placeBeside },
  ungroup: { change: ungroupElements },
} satisfies Calls
