import { createContext, use } from 'react'

/** Changes the picture library of the open scope, for the texts that take pictures in. */
export interface PictureKeeper {
  /** Answers the new picture's name; a file that cannot be taken it has refused in words by itself. */
  add(file: File): Promise<string | undefined>
  remove(name: string): void
  /** The labels of the documents that show a picture. */
  usedBy(name: string): readonly string[]
}

const PictureKeeperContext = createContext<PictureKeeper | undefined>(undefined)

export const PictureKeeperProvider = PictureKeeperContext.Provider

/** Nothing where no scope is open, or it may only be read. */
export function usePictureKeeper(): PictureKeeper | undefined {
  return use(PictureKeeperContext)
}
