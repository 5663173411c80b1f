import { onTestFinished } from 'vitest'

import { type OpenDesktop, startDesktop } from './startDesktop.ts'

/** The application on the desktop, for as long as a test takes. */
export function openDesktop(left?: string): Promise<OpenDesktop> {
  return startDesktop(left, onTestFinished)
}
