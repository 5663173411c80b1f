import { useEffect, useEffectEvent } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { SourceScreenProps } from '#renderer/shell/sources/sourceScreens.ts'
import type { FolderOwn } from '#renderer/storage/folder/sync/folderOwn.ts'
import { listed } from '#shared/words/listed.ts'

import { FolderAdoptionQuestion } from './adoption/FolderAdoptionQuestion.tsx'
import { LeftBehindSaid } from './adoption/LeftBehindSaid.tsx'
import { SyncStrip } from './SyncStrip.tsx'
import { UnopenedFolderStrip } from './UnopenedFolderStrip.tsx'

/** What folders have to say, also to somebody who has just gone back from one. */
export function FolderChrome({ own: given, ...asked }: SourceScreenProps) {
  const own = given as FolderOwn | undefined
  useKeptBesideTold(own, asked)
  return (
    <>
      <LeftBehindSaid />
      <UnopenedFolderStrip />
      {own?.adoption && <FolderAdoptionQuestion own={own} adoption={own.adoption} {...asked} />}
      {own?.sync && <SyncStrip own={own} {...asked} />}
    </>
  )
}

function useKeptBesideTold(own: FolderOwn | undefined, { notify }: Pick<SourceScreenProps, 'notify'>) {
  const { t } = useStrings()
  const tell = useEffectEvent((files: readonly string[]) =>
    notify(t('history.keptBeside', { files: listed(files, t) }), 'warning'),
  )
  useEffect(() => own?.onKeptBeside((files) => tell(files)), [own])
}
