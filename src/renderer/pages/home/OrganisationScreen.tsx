import './home.css'
import { useMemo } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { LinkLine } from '#renderer/kit/pages/LinkLine.tsx'
import { PageState } from '#renderer/kit/pages/PageState.tsx'
import { isScopeBelow, misnamedFolder, ROOT_SCOPE, scopePathLabel } from '#renderer/model/kinds/scopePaths.ts'
import type { ListedScopes } from '#renderer/model/repositories/readScopes.ts'
import { scopeAt } from '#renderer/model/treeIndex/scopeTree.ts'
import { takenUpBy } from '#renderer/model/treeIndex/treeIndex.ts'
import { useHomeReading } from '#renderer/records/home/useHomeScope.ts'
import { WithRecords } from '#renderer/records/home/WithRecords.tsx'
import { ScopePictures } from '#renderer/records/pictures/ScopePictures.tsx'
import { typeLinksIn } from '#renderer/records/scopeFields/typeLinksIn.ts'
import { holdingsOf, totalOf } from '#renderer/records/scopeTree/holdings.ts'
import { useUnreadBand } from '#renderer/records/unread/unreadRecords.ts'
import { usePreloadViews } from '#renderer/records/views/preloadViews.ts'
import { useFrameFacts } from '#renderer/shell/frame/useFrameFacts.ts'
import { usePlace } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'
import { given } from '#shared/given.ts'

import { HomeQuestions } from './dialogs/HomeQuestions.tsx'
import { organisationPages } from './facts/organisationPages.ts'
import { FirstChoices } from './firstSteps/FirstChoices.tsx'
import { NextSteps } from './firstSteps/NextSteps.tsx'
import { HomeContext, type HomeUp, useHome } from './homeContext.ts'
import { HomeHead } from './HomeHead.tsx'
import { ScopeHome } from './ScopeHome.tsx'
import type { OrganisationHome } from './state/useOrganisation.ts'
import { partlyReadBand, unreadBand } from './unreadBand.tsx'
import { useScrollPlace } from './useScrollPlace.ts'

/** The home of the organisation or of a scope. */
export function OrganisationScreen({
  dialogs,
  views,
  undo,
}: Pick<OrganisationHome, 'dialogs' | 'undo' | 'views'>) {
  const { scope: path } = usePlace()
  const { findings, organisation, todayDay: today, tree, writable } = useParts()
  const { index } = tree
  const { scope, isFailed } = useHomeReading(path)
  const isListedUnread = organisation.tree.unreadable?.includes(path) ?? false
  const isUnread = isFailed || isListedUnread || misnamedFolder(path) !== undefined
  const model = scope?.model
  usePreloadViews(model)
  const { platformTree } = findings
  const pages = useMemo(() => {
    const takenUp = { has: (id: string) => takenUpBy(index, id).length > 0 }
    return model && organisationPages(model, { today, platformTree, takenUp })
  }, [model, today, platformTree, index])
  const home: HomeUp = {
    path,
    here: scopeAt(organisation.tree, path) ?? { path, name: '', diagrams: 0, children: [] },
    // A change would lose what did not read.
    mayWrite: writable(path) && !isUnread && !scope?.unreadable,
    dialogs,
    views,
    ...given({ scope, pages, undo }),
  }
  return (
    <HomeContext value={home}>
      <ScopePictures id={scope?.id} path={path} library={scope?.images}>
        <WithRecords>
          <HomeBody isUnread={isUnread} />
          <HomeQuestions />
        </WithRecords>
      </ScopePictures>
    </HomeContext>
  )
}

function HomeBody({ isUnread }: { readonly isUnread: boolean }) {
  const { path, here, mayWrite, pages } = useHome()
  const { t } = useStrings()
  const { treeChanged } = useParts().writes
  const scrollPlace = useScrollPlace(path)
  const holdsNothing = useHoldsNothing()
  const isNamed = here.name.trim() !== ''
  const misnamed = misnamedFolder(path)
  const isFirst = holdsNothing && !isNamed && mayWrite
  useToldToFrame(isFirst)
  return (
    <article {...scrollPlace} className="home">
      {!pages ? (
        <>
          <HomeHead isBare />
          {isUnread && (
            <PageState
              state="unreadable"
              what={isNamed ? here.name : undefined}
              body={misnamed ? t('org.misnamedFolder', misnamed) : t('org.notReadHome')}
              onRetry={treeChanged}
            />
          )}
        </>
      ) : isFirst ? (
        <FirstChoices />
      ) : holdsNothing && isNamed ? (
        <>
          <HomeHead isBare />
          <NextSteps />
        </>
      ) : (
        <ScopeHome pages={pages} />
      )}
      {!isFirst && <ExamplesLine />}
    </article>
  )
}

/** Offered for as long as nobody has drawn anything, or made a scope. */
function ExamplesLine() {
  const { t } = useStrings()
  const { organisation, props } = useParts()
  const { path, pages, mayWrite } = useHome()
  const { examples, onVisitExample, visiting } = props
  const isOffered = path === ROOT_SCOPE && mayWrite && pages && organisation.listed && !visiting
  if (!isOffered || !isBare(organisation.tree)) return null
  return (
    <div className="home__links">
      <LinkLine
        label={t('org.firstExample')}
        links={examples.map((example) => ({
          label: example.label,
          title: t(example.descriptionKey),
          onPress: () => onVisitExample(example),
        }))}
      />
    </div>
  )
}

function isBare({ children, diagrams, unreadable = [] }: ListedScopes): boolean {
  return children.length + diagrams + unreadable.length === 0
}

/** The whole organisation, as far as it was read. */
function useHoldsNothing(): boolean {
  const { organisation, tree } = useParts()
  const { path, pages } = useHome()
  const { tree: listing, listed, listFailed } = organisation
  const { models, answered } = tree
  return (
    path === ROOT_SCOPE &&
    listed &&
    !listFailed &&
    answered > 0 &&
    isBare(listing) &&
    pages?.empty === true &&
    totalOf(holdingsOf(listing, models).all(ROOT_SCOPE)) === 0
  )
}

function useToldToFrame(isFirst: boolean): void {
  const { t } = useStrings()
  const { moves, organisation, todayDay, tree, writes } = useParts()
  const { sayings } = useShell()
  const { path, here, mayWrite, dialogs, scope, undo } = useHome()
  const { index } = tree
  const { unreadable } = organisation.tree
  const { treeChanged } = writes
  const unreadRecords = useUnreadBand(scope?.model.unread)
  const bands = useMemo(() => {
    const below = unreadable?.filter((each) => path === ROOT_SCOPE || isScopeBelow(each, path)) ?? []
    const way = {
      key: sayings?.unreadableKey ?? 'shell.unreadableScope',
      openHistory: () => moves.go({ scope: path, page: 'history' }),
    }
    return [
      ...unreadBand(below, treeChanged, t),
      ...(scope ? partlyReadBand(scope, way, t) : []),
      ...unreadRecords,
    ]
  }, [unreadable, path, scope, sayings, moves, treeChanged, t, unreadRecords])
  const { addBoard } = dialogs
  const onNewView = useMemo(() => (mayWrite ? () => addBoard(path) : undefined), [mayWrite, addBoard, path])

  useFrameFacts({
    kind: 'home',
    path,
    name: here.name.trim() || (path === ROOT_SCOPE ? t('picker.organisation') : scopePathLabel(path)),
    bands,
    typeLink: useMemo(() => typeLinksIn(index, todayDay), [index, todayDay]),
    ...(isFirst && { bare: true }),
    ...given({ onNewView, undo, views: scope?.model.diagrams }),
  })
}
