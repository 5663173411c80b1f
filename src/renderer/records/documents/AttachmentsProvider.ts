import { createContext, use } from 'react'

/** Keeps the files that texts point at. */
export interface Attachments {
  /** The largest file that is taken, in bytes. */
  readonly maxBytes?: number
  /** Answers the id of the file that is now kept with the scope at this address, or why it is not. */
  add(file: File, path: string): Promise<string | { readonly refused: string } | undefined>
  /** Where a kept file is opened. */
  href(id: string): string
}

const AttachmentsContext = createContext<Attachments | undefined>(undefined)

export const AttachmentsProvider = AttachmentsContext.Provider

/** Nothing where the open source keeps no files. */
export function useAttachments(): Attachments | undefined {
  return use(AttachmentsContext)
}
