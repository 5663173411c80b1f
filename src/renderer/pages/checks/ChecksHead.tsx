import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useLeaveSurface } from '#renderer/kit/drafts/leaveWithDrafts.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { MenuButton } from '#renderer/kit/surfaces/MenuButton.tsx'
import { acceptedCount, firstAccepted } from '#renderer/model/findings/workSections.ts'
import { ROOT_SCOPE, scopeSegments } from '#renderer/model/kinds/scopePaths.ts'
import { flattenScopes } from '#renderer/model/treeIndex/scopeTree.ts'
import type { HomeChecks } from '#renderer/records/findings/useHomeChecks.ts'
import { useScopeNames } from '#renderer/records/scopeFields/useScopeNames.ts'
import { useChoose, usePlace } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { usePlaceListView } from '#renderer/shell/places/usePlaceListView.ts'

import { workSentence } from './checkWords.ts'

/** Absent until the scopes are read. */
export function ChecksHead({ checks }: { readonly checks: HomeChecks | undefined }) {
  const { t } = useStrings()
  return (
    <header className="checks__head">
      <div>
        <h1>{t('checks.title')}</h1>
        <ScopeOfChecks />
      </div>
      {checks && (
        <p>
          {workSentence(checks, t)}
          <AcceptedSaid checks={checks} />
        </p>
      )}
    </header>
  )
}

function ScopeOfChecks() {
  const { t } = useStrings()
  const { moves, organisation } = useParts()
  const { scope: at } = usePlace()
  const nameOfScope = useScopeNames()
  const whole = t('checks.wholeOrganisation')
  const label = at === ROOT_SCOPE ? whole : t('checks.andBelow', { scope: nameOfScope(at) })
  const scopes = flattenScopes(organisation.tree)
  if (scopes.length < 2) return <span>{label}</span>

  const items = scopes.map(({ path }) => ({
    label: '\u2003'.repeat(scopeSegments(path).length) + (path === ROOT_SCOPE ? whole : nameOfScope(path)),
    checked: path === at,
    radio: true,
    onSelect: () => moves.go({ scope: path, page: 'checks' }),
  }))
  return <MenuButton data-told="" variant="quiet" data-guide="checks.scope" label={label} items={items} />
}

function AcceptedSaid({ checks }: { readonly checks: HomeChecks }) {
  const { t } = useStrings()
  const choose = useChoose()
  const leave = useLeaveSurface()
  const [view, setView] = usePlaceListView()
  const count = acceptedCount(checks.categories)
  if (count === 0) return null
  const show = () => {
    const select = firstAccepted(checks.categories) ?? null
    setView({ ...view, select, find: '', group: null, sort: null })
    choose({ tab: 'accepted' })
  }
  return (
    <Button data-told="" size="small" variant="quiet" onClick={() => leave(show)}>
      {t('checks.acceptedN', { count })}
    </Button>
  )
}
