import './home.css'
import { type ReactNode, useMemo } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { useFocusWhenLost } from '#renderer/kit/pages/useFocusWhenLost.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import type { ScopeSummary } from '#renderer/model/scopes/scopeSummary.ts'
import { flattenScopes } from '#renderer/model/treeIndex/scopeTree.ts'
import { HomeDialogs } from '#renderer/pages/home/dialogs/HomeDialogs.tsx'
import type { HomeDialogs as Dialogs } from '#renderer/pages/home/dialogs/useHomeDialogs.ts'
import { useHomeScope } from '#renderer/pages/home/useHomeScope.ts'
import { WithRecords } from '#renderer/records/home/WithRecords.tsx'
import { ScopePictures } from '#renderer/records/pictures/ScopePictures.tsx'
import { namesOfScopes } from '#renderer/records/scopeFields/namesOfScopes.ts'
import { unitTypeChoicesOf } from '#renderer/records/scopeFields/scopeChoices.ts'
import { ServedBy } from '#renderer/records/scopeFields/ServedBy.tsx'
import { useServedBy } from '#renderer/records/scopeFields/useServedBy.ts'
import { BoardKindIcon } from '#renderer/records/scopeTree/BoardKindIcon.tsx'
import { RelevantTopics } from '#renderer/records/topics/RelevantTopics.tsx'
import { usePreloadViews } from '#renderer/records/views/preloadViews.ts'
import { useFrameFacts } from '#renderer/shell/frame/useFrameFacts.ts'
import { usePlace } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'
import { diagramKind, viewPage } from '#shared/places/pages.ts'
import { plural } from '#shared/words/translate.ts'

const NO_VIEWS: readonly StoredDiagram[] = []

export interface HomeProps {
  /** What is made and removed here, and its questions. */
  readonly dialogs: Dialogs
}

/** The home of the organisation or of a scope: its views, and the scopes below it. */
export function Home({ dialogs }: HomeProps) {
  const { t } = useStrings()
  const { sayings } = useShell()
  const { moves, organisation, todayDay, tree, writable } = useParts()
  const { scope: path } = usePlace()
  const scopes = flattenScopes(organisation.tree)
  const here = scopes.find((each) => each.path === path) ?? organisation.tree
  const name = here.name || t('common.organisation')
  const scope = useHomeScope(path)
  usePreloadViews(scope?.model)
  const views = scope?.model.diagrams.filter(isBoard) ?? NO_VIEWS
  const mayWrite = writable(path)
  const servedBy = useHomeServedBy()
  useFrameFacts({ kind: 'home', path, name })
  const heading = useFocusWhenLost(`${path} ${scopes.length}`)

  return (
    <ScopePictures id={scope?.id} library={scope?.images}>
      <article className="home">
        <header className="home__head">
          <h1 ref={heading} tabIndex={-1}>
            {name}
          </h1>
          {here.description && <p>{here.description}</p>}
        </header>
        <HomeSection
          title={plural(t, { one: 'org.viewsOne', other: 'org.viewsOther' }, views.length)}
          act={mayWrite && { label: t('common.newDiagram'), run: () => dialogs.addBoard(path) }}
          primary={here.children.length > 0 || path !== ROOT_SCOPE}
          empty={t('org.noViews')}
          isBusy={!scope}
        >
          {views.map(({ id, name: view, kind }) => (
            <HomeRow
              key={id}
              icon={<BoardKindIcon kind={kind} size={16} />}
              name={view}
              onOpen={() => moves.go({ scope: path, page: viewPage(diagramKind(kind)), id })}
            />
          ))}
        </HomeSection>
        <HomeSection
          title={plural(t, { one: 'org.scopesOne', other: 'org.scopesOther' }, here.children.length)}
          act={mayWrite && { label: t('picker.newScopeTitle'), run: () => dialogs.addUnder(path) }}
          primary={here.children.length === 0 && path === ROOT_SCOPE}
          empty={t('org.noScopes')}
        >
          {here.children.map((scope: ScopeSummary) => (
            <HomeRow
              key={scope.path}
              name={scope.name}
              onOpen={() => moves.go({ scope: scope.path, page: 'home' })}
            />
          ))}
        </HomeSection>
        <ServedBy scope={path} access={servedBy} scopeName={namesOfScopes(organisation.tree, t)} />
        <WithRecords>
          <RelevantTopics at={path} />
        </WithRecords>
        <HomeDialogs
          dialogs={dialogs}
          tree={organisation.tree}
          unitTypes={unitTypeChoicesOf(tree.index.operatingModel().unitTypes, todayDay)}
          servedBy={servedBy}
          removeKey={sayings?.removeKey}
        />
      </article>
    </ScopePictures>
  )
}

function useHomeServedBy() {
  const { scopes } = useShell().repositories
  const { moves, organisation, services, todayDay, tree, writable, writes } = useParts()
  const { s, toasts, failed } = services
  const root = organisation.tree
  return useServedBy({
    index: tree.index,
    scopes,
    writable,
    onTreeChanged: writes.treeChanged,
    notify: toasts.notify,
    failed,
    onOpen: (scope, id) => moves.go({ scope, page: 'element', id }),
    today: todayDay,
    s,
    scopeName: useMemo(() => namesOfScopes(root, s), [root, s]),
  })
}

/** The inside of an application is reached from its card. */
const isBoard = ({ kind }: StoredDiagram) => kind === 'layer7'

interface HomeSectionProps {
  readonly title: string
  readonly act: { readonly label: string; run(): void } | false
  readonly primary: boolean
  /** What belongs here, said while nothing is. */
  readonly empty: string
  /** Nobody knows yet what it holds. */
  readonly isBusy?: boolean
  readonly children: readonly ReactNode[]
}

function HomeSection({ title, act, primary, empty, isBusy = false, children }: HomeSectionProps) {
  return (
    <section aria-busy={isBusy || undefined}>
      <div className="home__bar">
        <h2>{title}</h2>
        {act && (
          <Button size="small" variant={primary ? 'primary' : 'plain'} onClick={act.run}>
            {act.label}
          </Button>
        )}
      </div>
      {children.length > 0 ? <ul>{children}</ul> : <p className="home__empty">{empty}</p>}
    </section>
  )
}

interface HomeRowProps {
  readonly icon?: ReactNode
  readonly name: string
  readonly onOpen: () => void
}

function HomeRow({ icon, name, onOpen }: HomeRowProps) {
  return (
    <li>
      <button type="button" onClick={onOpen}>
        {icon}
        {name}
      </button>
    </li>
  )
}
