import type { SourceScreenProps } from '#renderer/shell/sources/sourceScreens.ts'
import type { FolderOwn } from '#renderer/storage/folder/sync/folderOwn.ts'

import { FolderAdoptionQuestion } from './adoption/FolderAdoptionQuestion.tsx'
import { LeftBehindSaid } from './adoption/LeftBehindSaid.tsx'
import { SyncStrip } from './SyncStrip.tsx'

/** What folders have to say, also to somebody who has just gone back from one. */
export function FolderChrome({ own: given, ...asked }: SourceScreenProps) {
  const own = given as FolderOwn | undefined
  return (
    <>
      <LeftBehindSaid />
      {own?.adoption && <FolderAdoptionQuestion own={own} adoption={own.adoption} {...asked} />}
      {own?.sync && <SyncStrip own={own} {...asked} />}
    </>
  )
}
