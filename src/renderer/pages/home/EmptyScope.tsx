import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PageState } from '#renderer/kit/pages/PageState.tsx'
import { heldInWords } from '#renderer/records/scopeTree/heldInWords.ts'
import { holdingsOf } from '#renderer/records/scopeTree/holdings.ts'
import { nearestWork } from '#renderer/records/scopeTree/nearestWork.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { useHome } from './homeContext.ts'
import { HomeList } from './HomeList.tsx'
import { keptRow } from './keptRow.ts'
import { NewViewButton } from './NewViewButton.tsx'
import type { KeptPage } from './useKeptPages.tsx'

const STANDS = {
  above: 'org.nearAbove',
  below: 'org.nearBelow',
  beside: 'org.nearBeside',
} as const

const STEPS = [
  { page: 'observations', label: 'org.stepObservation' },
  { page: 'decisions', label: 'org.stepDecision' },
  { page: 'roadmap', label: 'org.stepPlan' },
] as const

/** A home that holds nothing yet: how to begin, what holds there already, and where work is nearby. */
export function EmptyScope({ kept }: { readonly kept: readonly KeptPage[] }) {
  const { t } = useStrings()
  const { moves, organisation, tree } = useParts()
  const { path, dialogs, mayWrite } = useHome()
  const near = nearestWork(organisation.tree, path, holdingsOf(organisation.tree, tree.models))
  const inForce = kept.filter(({ isRow }) => isRow)
  return (
    <>
      <PageState
        state="empty"
        dataGuide="org.cards"
        title={t('org.emptyTitle')}
        body={mayWrite ? t('org.emptyBody') : undefined}
        steps={
          mayWrite ? (
            <>
              <NewViewButton variant="primary" label={t('org.stepView')} />
              {STEPS.map(({ page, label }) => (
                <Button key={page} onClick={() => moves.go({ scope: path, page })}>
                  {t(label)}
                </Button>
              ))}
              <Button variant="quiet" data-guide="org.newScope" onClick={() => dialogs.addUnder(path)}>
                {t('org.stepScope')}
              </Button>
            </>
          ) : undefined
        }
      />
      {inForce.length > 0 && <HomeList title={t('org.inForceHere')} rows={inForce.map(keptRow)} />}
      {near.length > 0 && (
        <HomeList
          title={t('org.nearestWork')}
          rows={near.map(({ path: scope, name, stands, held }) => ({
            id: scope,
            name: name || t('common.organisation'),
            fact: `${t(STANDS[stands])}: ${heldInWords(held, t)}`,
            open: () => moves.go({ scope, page: 'home' }),
          }))}
        />
      )}
    </>
  )
}
