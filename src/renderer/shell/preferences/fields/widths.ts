import { type StoredPreferences, entryOf, withEntry } from '../storedPreferences.ts'

export interface WidthFields {
  /** Widths in whole pixels, by the name of the seam that a person drags. */
  readonly seams?: Readonly<Record<string, unknown>>
  readonly treePinned?: boolean
}

export function readSeam({ seams }: StoredPreferences, seam: string): number | undefined {
  const width = entryOf(seams, seam)
  return typeof width === 'number' && width > 0 ? width : undefined
}

export function seamKept(seam: string, width: number) {
  return ({ seams }: StoredPreferences): WidthFields => ({ seams: withEntry(seams, seam, Math.round(width)) })
}

export function readTreePinned({ treePinned }: StoredPreferences): boolean {
  return treePinned === true
}
