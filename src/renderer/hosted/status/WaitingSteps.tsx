import { type ReactNode, useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { ConfirmDialog } from '#renderer/kit/dialogs/ConfirmDialog.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import { clockTime } from '#renderer/model/days/dayWords.ts'
import { stepWords } from '#renderer/model/history/stepWords.ts'
import { summariseCommands } from '#renderer/model/history/summariseCommands.ts'
import { scopePathLabel } from '#renderer/model/kinds/scopePaths.ts'
import { fromArrays } from '#renderer/model/kinds/workingModel.ts'
import type { IndexedModel } from '#renderer/model/repositories/indexedModel.ts'
import { scopeAt } from '#renderer/model/treeIndex/scopeTree.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'
import type { SlotProps } from '#renderer/shell/sources/sourceScreens.ts'
import { readOnce } from '#shared/readOnce.ts'
import { plural } from '#shared/words/translate.ts'

import { CopyWords } from '../changes/CopyWords.tsx'
import { inTheWay } from '../changes/inTheWay.ts'
import { ownWords } from '../changes/ownWords.ts'
import { theirSide } from '../changes/theirSide.ts'
import { type Resolution, SCOPE_GONE } from '../pending/conflict.ts'
import type { PendingStep } from '../pending/pendingStep.ts'
import type { HostedInside } from '../source/hostedInside.ts'

type WaitingStepsProps = Pick<SlotProps, 'copyText' | 'open' | 'session'> & {
  inside: Pick<HostedInside, 'notices' | 'work'>
}

const SHOWN_OF_WORDS = 120
const UNREAD: IndexedModel = { elements: [], relations: [] }
/** What the tree knows of a scope that is not open names most of what a change is about. */
const readModel = readOnce(({ comments: _, ...lists }: IndexedModel) =>
  fromArrays({ name: '', diagrams: [], ...lists }),
)

/** The changes that do not stand on the server yet, and those that a person has to choose about. */
export function WaitingSteps({ inside: { notices, work }, session, open, copyText }: WaitingStepsProps) {
  const { t, language } = useStrings()
  const { organisation, tree: read } = useParts()
  const { tree } = organisation
  const names = usePersonNames()
  const [dropping, drop] = useState<readonly string[]>([])
  const [pending, conflicts] = [work.pending(), work.unresolved()]
  const dropped = notices.cleared()
  function told({ scope, command }: Pick<PendingStep, 'command' | 'scope'>) {
    const { model = UNREAD } = read.models.find(({ path }) => path === scope) ?? {}
    const now = session?.scope === scope ? session.indexed() : readModel(model)
    return stepWords(summariseCommands([command], now), t, language)
  }
  function notStanding(conflict: Resolution) {
    const change = told(conflict)
    if (conflict.reason === SCOPE_GONE) {
      // Nothing can be looked up any more that the change was about.
      const words = ownWords(conflict.command, t, { names }).map(({ value }) => value)
      return { says: words.join(' · ').slice(0, SHOWN_OF_WORDS) || change, why: inTheWay(conflict, t) }
    }
    if (conflict.competing.length === 0) return { says: change, why: inTheWay(conflict, t) }
    return { says: t('hosted.work.settleWith', { change, who: theirSide(conflict, t).who }) }
  }
  function choose({ scope }: Resolution) {
    if (session?.scope === scope) return open({ scope, page: 'settle' })
    // Only an open scope can be settled, and one without views opens on a page.
    const hasViews = (scopeAt(tree, scope)?.diagrams ?? 0) > 0
    open({ scope, panel: 'settle', ...(!hasViews && { page: 'documentation' }) })
  }

  return (
    <>
      {pending.length > 0 && (
        <PanelSection title={t('hosted.work.notOnServer')} aside={pending.length}>
          <ul className="hosted-work__changes">
            {pending.map((step) => (
              <Line key={step.changeId} of={step} says={told(step)} />
            ))}
          </ul>
          {pending.length > 1 && <p className="hosted-work__quiet">{t('hosted.work.goesOutInOrder')}</p>}
        </PanelSection>
      )}
      {conflicts.length > 0 && (
        <PanelSection title={t('hosted.work.toSettle')} aside={conflicts.length}>
          <ul className="hosted-work__changes">
            {conflicts.map((conflict) => (
              <Line key={conflict.changeId} of={conflict} {...notStanding(conflict)}>
                {conflict.reason === SCOPE_GONE && !scopeAt(tree, conflict.scope) ? (
                  <CopyWords
                    size="small"
                    words={ownWords(conflict.command, t, { names })}
                    copyText={copyText}
                  />
                ) : (
                  <Button size="small" variant="quiet" onClick={() => choose(conflict)}>
                    {t('hosted.work.open')}
                  </Button>
                )}
                <Button size="small" variant="quiet" onClick={() => drop([conflict.changeId])}>
                  {t('hosted.work.dropOne')}
                </Button>
              </Line>
            ))}
          </ul>
          <p className="hosted-work__quiet">{t('hosted.work.cannotOpen')}</p>
          {conflicts.length > 1 && (
            <Button size="small" onClick={() => drop(conflicts.map(({ changeId }) => changeId))}>
              {t('hosted.work.dropAll', { count: conflicts.length })}
            </Button>
          )}
        </PanelSection>
      )}
      {dropped > 0 && (
        <PanelSection>
          <p className="hosted-work__quiet">{plural(t, DROPPED, dropped)}</p>
        </PanelSection>
      )}
      <ConfirmDialog
        open={dropping.length > 0}
        title={plural(t, DROP_TITLE, dropping.length)}
        body={t('hosted.work.dropBody')}
        cancelLabel={t('hosted.work.keepThem')}
        confirmLabel={plural(t, DROP_YES, dropping.length)}
        onCancel={() => drop([])}
        onConfirm={() => {
          notices.dropped(work.settle(...dropping).length)
          drop([])
        }}
      />
    </>
  )
}

const DROPPED = { one: 'hosted.work.droppedLine.one', other: 'hosted.work.droppedLine.other' }
const DROP_TITLE = { one: 'hosted.work.dropTitle.one', other: 'hosted.work.dropTitle.other' }
const DROP_YES = { one: 'hosted.work.dropYes.one', other: 'hosted.work.dropYes.other' }

function Line({
  of: { scope, at },
  says,
  why,
  children,
}: {
  of: Pick<PendingStep, 'at' | 'scope'>
  says: string
  why?: string
  children?: ReactNode
}) {
  const { language } = useStrings()
  const { tree } = useParts().organisation
  const where = scopeAt(tree, scope)?.name || scopePathLabel(scope) || '—'
  return (
    <li>
      {says}
      <small>
        {where} · {clockTime(new Date(at), language)}
      </small>
      {why !== undefined && <small>{why}</small>}
      {children && <div className="hosted-work__acts">{children}</div>}
    </li>
  )
}
