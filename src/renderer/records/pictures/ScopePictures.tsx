import type { ReactNode } from 'react'

import type { ImageEntry } from '#renderer/model/pictures/pictureEntry.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

import { PicturesProvider } from './PicturesProvider.tsx'

export interface ScopePicturesProps {
  /** Of the scope; absent until it is read. */
  readonly id: string | undefined
  readonly path: string | undefined
  readonly library: readonly ImageEntry[] | undefined
  readonly children: ReactNode
}

const NO_PICTURES: readonly ImageEntry[] = []

/** Gives the texts below it the pictures that the open source keeps of a scope. */
export function ScopePictures({ id = '', path = '', library = NO_PICTURES, children }: ScopePicturesProps) {
  const { diagnostics, repositories } = useShell()
  return (
    <PicturesProvider
      source={repositories.images}
      scope={id}
      path={path}
      library={library}
      onFailure={(cause) =>
        diagnostics.report({ level: 'warn', where: 'pictures', message: 'a picture was not read', cause })
      }
    >
      {children}
    </PicturesProvider>
  )
}
