import type { DocumentState } from './documentState.ts'

/** Whether there is something to write that no open question stands before. */
export function mayWrite({ status }: DocumentState): boolean {
  return status === 'dirty'
}

/** Whether the person would lose work, if this session went now. */
export function holdsUnsavedWork({ status }: DocumentState): boolean {
  return status === 'dirty' || status === 'saving' || status === 'conflict'
}
