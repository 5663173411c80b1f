import type { Calls } from '../calls/call.ts'
import { createView } from './createView.ts'
import { focusElement } from './focusElement.ts'
import { inspectView } from './inspectView.ts'
import { routeView, tidyView } from './layoutView.ts'
import { renderView } from './renderView.ts'
import { updateView } from './updateView.ts'

export const viewCalls = {
  'diagram.create': { change: createView },
  'diagram.inspect': { inSession: inspectView },
  'diagram.render': { inSession: renderView },
  'diagram.route': { inSession: routeView },
  'diagram.tidy': { inSession: tidyView },
  'diagram.update': { change: updateView },
  focus: { inSession: focusElement },
} satisfies Calls
