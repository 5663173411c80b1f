import type { Report } from '../shellMessages.ts'

declare global {
  /** Put by the host in the shell's world alone. */
  var tell: (report: string) => void
}

export function report(told: Report): void {
  globalThis.tell(JSON.stringify(told))
}

export const IS_MAC: boolean = navigator.platform.startsWith('Mac')
