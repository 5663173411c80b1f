/*
 * Shows an initiative of a scope below in the side panel, with its facts, its scope and its dated
 * milestones. The plan belongs to that other scope, so the button passes the scope along with the
 * plan's id.
 */
import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { transitionLabel } from '#renderer/model/plans/planStatus.ts'
import type { Initiative } from '#renderer/model/treeIndex/treeIndex.ts'
import { useScopeNames } from '#renderer/records/scopeFields/useScopeNames.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { Milestones, Reader, usePlanFacts } from './ReaderFacts.tsx'

export function InitiativeReader({ initiative }: { readonly initiative: Initiative }) {
  const { t } = useStrings()
  const { moves } = useParts()
  const { scope, transition } = initiative
  const name = useScopeNames()(scope)
  // usePlanFacts is a hook although it is called inside the markup, so it must stay on a path that
  // each render takes.
  return (
    <Reader
      kind={`${t('roadmap.initiative')} · ${transitionLabel(transition)}`}
      name={transition.title}
      facts={usePlanFacts(transition)}
      status={t('roadmap.inScope', { scope: name })}
      foot={
        <Button onClick={() => moves.go({ scope, page: 'plan', id: transition.id })}>
          {t('roadmap.openInitiative', { scope: name })}
        </Button>
      }
    >
      <Milestones plan={transition} />
    </Reader>
  )
}
