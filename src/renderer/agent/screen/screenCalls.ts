import type { Calls } from '../calls/call.ts'
import { currentScreen } from './currentScreen.ts'
import { goThere } from './goThere.ts'
import { viewsList } from './viewsList.ts'

export const screenCalls = {
  'app.current': { anywhere: (_args, window) => currentScreen(window) },
  'app.open': { anywhere: goThere },
  'views.list': { anywhere: viewsList },
} satisfies Calls
