import { type ReactNode, useMemo } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import { BlockFactsProvider } from '#renderer/records/buildingBlocks/blockFacts.ts'
import { type PictureKeeper, PictureKeeperProvider } from '#renderer/records/documents/pictureKeeper.ts'
import { type ViewEmbeds, ViewEmbedsProvider } from '#renderer/records/pictures/embedsContext.ts'
import { ScopePictures } from '#renderer/records/pictures/ScopePictures.tsx'
import { usePrinciples } from '#renderer/records/principles/principlesContext.ts'
import { ReferencesProvider } from '#renderer/records/references/referencesContext.ts'
import { useScopeNames } from '#renderer/records/scopeFields/useScopeNames.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'
import { useSameRecord } from '#renderer/shell/places/useSameRecord.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

import { liveView } from '../editor/liveView.tsx'
import { pictureUsers } from '../files/pictureUsers.ts'
import { useWorkspace } from '../workspaceParts.ts'
import { blockFactsOfScope } from './blockFactsOfScope.ts'
import { evaluationAt } from './evaluationAt.ts'
import { scopeReferences } from './scopeReferences.ts'

/** Gives the texts of the open scope their pictures and views, and the records that they refer to. */
export function ScopeTexts({ children }: { readonly children: ReactNode }) {
  const { project, session } = useWorkspace()
  return (
    <ScopePictures id={project.id} path={project.path} library={session.imageLibrary}>
      <PictureKeeperProvider value={useKeeper()}>
        <ReferencesProvider value={useScopeReferences()}>
          <BlockFactsProvider value={useBlockFacts()}>
            <ViewEmbedsProvider value={useViewsInTexts()}>{children}</ViewEmbedsProvider>
          </BlockFactsProvider>
        </ReferencesProvider>
      </PictureKeeperProvider>
    </ScopePictures>
  )
}

function useViewsInTexts(): ViewEmbeds {
  const { pages, project, session } = useWorkspace()
  const { moves } = useParts()
  const { images } = useShell().repositories
  const latest = useLatest({ pages, moves })
  const { id: scope } = project
  const { diagrams, elements } = session.model
  return useMemo(
    () => ({
      view: (id) => recordsById(diagrams).get(id),
      bytesAt: (contentAddress) => images.bytesAt(scope, contentAddress),
      nameOf: (id) => recordsById(elements).get(id)?.name || id,
      live: liveView,
      openView: (id) => latest.current.pages.openView(id),
      openElement: (id) => latest.current.moves.go({ page: 'element', id }),
    }),
    [images, scope, diagrams, elements, latest],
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
  const nameOfScope = useScopeNames()
  const { ancestorRecords, project, session } = useWorkspace()
  const { moves, tree } = useParts()
  const principles = usePrinciples()
  const { repositories } = useShell()
  const given = useSameRecord({
    scope: project.path,
    model: session.indexed(),
    decisionsAbove: ancestorRecords,
    index: tree.index,
    principles,
    nameOfScope,
    go: moves.go,
    stoodAt: useMemo(() => evaluationAt(repositories), [repositories]),
    t,
  })
  return useMemo(() => scopeReferences(given), [given])
}

function useBlockFacts() {
  const nameOfScope = useScopeNames()
  const { moves, tree } = useParts()
  const { index } = tree
  const { go } = moves
  return useMemo(() => blockFactsOfScope({ index, nameOfScope, go }), [index, nameOfScope, go])
}
