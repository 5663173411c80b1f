import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { LinkLine } from '#renderer/kit/pages/LinkLine.tsx'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { ContinueList } from './ContinueList.tsx'
import { EmptyScope } from './EmptyScope.tsx'
import type { OrganisationPages } from './facts/organisationPages.ts'
import { useHome } from './homeContext.ts'
import { HomeHead } from './HomeHead.tsx'
import { HomeList } from './HomeList.tsx'
import { keptRow } from './keptRow.ts'
import { type KeptPage, useKeptPages } from './useKeptPages.tsx'
import { useLackingViews } from './useLackingViews.tsx'
import { useViewRows } from './useViewRows.tsx'

/** The views of a scope and what it keeps beside them. */
export function ScopeHome({ pages }: { readonly pages: OrganisationPages }) {
  const { t } = useStrings()
  const { answered } = useParts().tree
  const { path, scope } = useHome()
  const views = useViewRows(pages)
  const kept = [...useKeptPages(pages), ...useLackingViews(pages)]
  const isEmpty = views.length === 0 && kept.every(({ holds }) => !holds)
  const rows = kept.filter(({ holds, isRow }) => holds || isRow)
  const quiet = kept.filter((each) => !each.isAcross && (isEmpty || !rows.includes(each)))
  // What other scopes say of this one is not known yet.
  const isKnown = !isEmpty || answered > 0
  return (
    <>
      <HomeHead isBare={isEmpty} />
      <div className="home__body" aria-busy={!isKnown || undefined}>
        {path === ROOT_SCOPE && <ContinueList />}
        {isEmpty && isKnown && !scope?.unreadable && <EmptyScope kept={kept} />}
        {views.length > 0 && <HomeList title={t('org.viewsHere')} guide="org.boards" rows={views} />}
        {!isEmpty && rows.length > 0 && (
          <HomeList title={t('org.keptHere')} guide="org.cards" rows={rows.map(keptRow)} />
        )}
        {isKnown && (
          <div className="home__links">
            <LinkLine
              label={t(isEmpty || scope?.unreadable ? 'org.allPages' : 'org.nothingYet')}
              links={quiet.map(keptLink)}
            />
            <LinkLine
              label={t('org.alsoAcross')}
              links={kept.filter(({ isAcross }) => isAcross).map(keptLink)}
            />
          </div>
        )}
      </div>
    </>
  )
}

const keptLink = ({ label, open, fact, guide, testId }: KeptPage) => ({
  label,
  onPress: open,
  title: fact || undefined,
  guide,
  testId,
})
