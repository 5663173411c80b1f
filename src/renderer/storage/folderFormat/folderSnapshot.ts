import type { UnreadRecords } from '#renderer/model/kinds/workingModel.ts'
import type { CarriedDrawing, CarriedPicture } from '#renderer/model/repositories/readScopes.ts'
import type { StoredScope } from '#renderer/model/scopes/scopeSummary.ts'

/** A whole scope as its folder holds it. */
export type FolderSnapshot = StoredScope & {
  readonly imageLibrary?: readonly CarriedPicture[]
  readonly drawingPictures?: readonly CarriedDrawing[]
  /** What the header says beyond this format, which is written back as it stands. */
  readonly carried?: { readonly [field: string]: unknown }
  /** The files that gave nothing. A save leaves them on disk. */
  readonly unread?: readonly string[]
  /** Those without which the scope cannot be understood: it is not saved until they are mended. */
  readonly unreadable?: readonly string[]
  /** The records among the unread files. All else of the scope can be changed. */
  readonly unreadRecords?: UnreadRecords
}
