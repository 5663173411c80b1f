/*
 * Shape of a stored responsibility, of which only id and name are required.
 */
import type { MadeFromLibrary } from './libraryOrigin.ts'

export interface Responsibility {
  readonly id: string
  readonly name: string
  readonly description?: string
  readonly group?: string
  readonly order?: number
  readonly basedOn?: MadeFromLibrary
}
