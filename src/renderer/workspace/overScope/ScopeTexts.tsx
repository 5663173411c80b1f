import { type ReactNode, useMemo } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { flattenScopes } from '#renderer/model/treeIndex/scopeTree.ts'
import { topicsInForce } from '#renderer/model/treeIndex/topics.ts'
import { type PictureKeeper, PictureKeeperProvider } from '#renderer/records/documents/pictureKeeper.ts'
import { ScopePictures } from '#renderer/records/pictures/ScopePictures.tsx'
import { ReferencesProvider } from '#renderer/records/references/referencesContext.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { pictureUsers } from '../files/pictureUsers.ts'
import { useWorkspace } from '../workspaceParts.ts'
import { scopeReferences } from './scopeReferences.ts'

/** Gives the texts of the open scope their pictures, and the records that they refer to. */
export function ScopeTexts({ children }: { readonly children: ReactNode }) {
  const { project, session } = useWorkspace()
  return (
    <ScopePictures id={project.id} library={session.imageLibrary}>
      <PictureKeeperProvider value={useKeeper()}>
        <ReferencesProvider value={useScopeReferences()}>{children}</ReferencesProvider>
      </PictureKeeperProvider>
    </ScopePictures>
  )
}

function useKeeper(): PictureKeeper | undefined {
  const { files, readOnly, session } = useWorkspace()
  const { indexed } = session
  return useMemo(
    () =>
      readOnly
        ? undefined
        : {
            add: files.addImage,
            remove: files.removeImage,
            usedBy: (name) => pictureUsers(name, indexed()),
          },
    [files, readOnly, indexed],
  )
}

function useScopeReferences() {
  const { t } = useStrings()
  const { project, scopeLabel, session } = useWorkspace()
  const { moves, organisation, todayDay, tree } = useParts()
  const { path: scope } = project
  const listing = organisation.tree
  // The whole organisation is gone through once for each listing, and not with every change of the scope.
  const topics = useMemo(
    () => topicsInForce(scope, flattenScopes(listing), todayDay),
    [scope, listing, todayDay],
  )
  const model = session.indexed()
  const { index } = tree
  const { go } = moves
  return useMemo(
    () => scopeReferences({ scope, model, index, topics, scopeLabel, go, t }),
    [scope, model, index, topics, scopeLabel, go, t],
  )
}
