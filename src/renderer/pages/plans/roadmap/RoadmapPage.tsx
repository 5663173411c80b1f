import './roadmap.css'
import { useEffect, useMemo, useRef, useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { FindField } from '#renderer/kit/list/FindField.tsx'
import { PageDialog } from '#renderer/kit/pages/PageDialog.tsx'
import { PageState } from '#renderer/kit/pages/PageState.tsx'
import { HelpPress } from '#renderer/kit/tabs/HelpPress.tsx'
import { matchesQuery } from '#renderer/model/lists/searchStems.ts'
import { platformTreeOf } from '#renderer/model/treeIndex/platformTreeOf.ts'
import { useUnreadInstead } from '#renderer/records/unread/unreadRecords.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useChoose, usePlace } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { type PlansAccess, PlansContext, usePlansAccess } from '../plansAccess.ts'
import { usePlanWrites } from '../usePlanWrites.ts'
import { ApplicationRows } from './ApplicationRows.tsx'
import { ConnectionRows } from './ConnectionRows.tsx'
import { InitiativeRows } from './InitiativeRows.tsx'
import { NamePlanDialog } from './NamePlanDialog.tsx'
import { PlanRows } from './PlanRows.tsx'
import { RecordReader } from './readers/RecordReader.tsx'
import { RoadmapAxis } from './RoadmapAxis.tsx'
import { type Roadmap, RoadmapContext } from './roadmapContext.ts'
import { relatedTo, roadmapFacts } from './roadmapFacts.ts'
import { RoadmapFindings } from './RoadmapFindings.tsx'

export interface RoadmapPageProps {
  readonly access: PlansAccess
}

/** From so many rows on they can be searched. */
const FIND_FROM_ROWS = 8

/** The plans of the open scope along one axis of time, with what changes by them and what contradicts itself. */
export function RoadmapPage({ access }: RoadmapPageProps) {
  const { t } = useStrings()
  const { moves } = useParts()
  return (
    <PageDialog onClose={moves.close} aria-label={t('roadmap.title')}>
      <PlansContext value={access}>
        <OpenRoadmap />
      </PlansContext>
    </PageDialog>
  )
}

function OpenRoadmap() {
  const { t } = useStrings()
  const [find, setFind] = useState('')
  const [showsBelow, showBelow] = useState(true)
  const roadmap = useRoadmapFound(find, showsBelow)
  const { plans, tracks, relations, below, findings } = roadmap

  const rows = plans.length + tracks.length + below.length
  const hasContent = rows + relations.length > 0
  const unread = useUnreadInstead('transitions')
  return (
    <RoadmapContext value={roadmap}>
      <div className="roadmap">
        <div role="group" aria-label={t('roadmap.title')} tabIndex={0} className="roadmap__main">
          <RoadmapHead />
          {hasContent && (
            <RoadmapAxis
              head={
                find === '' && rows < FIND_FROM_ROWS ? (
                  <HelpPress at="roadmap" about={t('roadmap.title')} />
                ) : (
                  <FindField fill label={t('roadmap.find')} value={find} onChange={setFind} />
                )
              }
            >
              <PlanRows />
              <ApplicationRows />
              <ConnectionRows />
              <InitiativeRows showsChanges={showsBelow} onShowChanges={showBelow} />
            </RoadmapAxis>
          )}
          {!hasContent && findings.length === 0 ? (
            <PageState
              state="empty"
              title={t('roadmap.empty')}
              body={
                <>
                  {t('roadmap.emptyBody')} <small>{t('roadmap.emptyBelow')}</small>
                </>
              }
              {...unread}
            />
          ) : (
            <FindingsInView saysNone={hasContent} />
          )}
        </div>
        <RecordReader />
      </div>
    </RoadmapContext>
  )
}

function useRoadmapFound(find: string, showsBelow: boolean): Roadmap {
  const { model } = useScopeSession()
  const { todayDay: today, tree } = useParts()
  const { scope, id: picked } = usePlace()
  const choose = useChoose()
  const { index } = tree
  const platformTree = useMemo(() => platformTreeOf(index), [index])
  const below = useMemo(() => index.initiativesBelow(scope), [index, scope])
  const facts = useMemo(
    () => roadmapFacts({ model, today, platformTree, unread: index.unread(), below, showsBelow }),
    [model, today, platformTree, index, below, showsBelow],
  )
  return useMemo(() => {
    return {
      ...facts,
      picked,
      pick: (id) => choose({ id: id === picked ? undefined : id }),
      related: relatedTo(facts, picked),
      finding: find.trim() !== '',
      finds: (...texts) => matchesQuery(find, texts),
    }
  }, [facts, find, picked, choose])
}

function RoadmapHead() {
  const { t } = useStrings()
  const { moves } = useParts()
  const { readOnly } = useScopeSession()
  const { looking } = usePlansAccess()
  const writes = usePlanWrites()
  const [isNaming, name] = useState(false)

  function make(title: string): boolean {
    const id = writes.addTransition(title)
    if (id === undefined) return false
    name(false)
    moves.go({ page: 'plan', id }, { over: true })
    return true
  }
  return (
    <header className="roadmap__head">
      <h1>{t('roadmap.title')}</h1>
      {!readOnly && (
        <Button
          variant="primary"
          reason={looking ? t('roadmap.newPlanLooking') : undefined}
          data-guide="roadmap.newPlan"
          onClick={() => name(true)}
        >
          {t('roadmap.newPlan')}
        </Button>
      )}
      {isNaming && <NamePlanDialog onMake={make} onClose={() => name(false)} />}
    </header>
  )
}

/** The checks come into view when the place asks for them. */
function FindingsInView({ saysNone }: { readonly saysNone: boolean }) {
  const { tab } = usePlace()
  const findings = useRef<HTMLDivElement>(null)
  useEffect(() => {
    if (tab === 'findings') findings.current?.scrollIntoView({ block: 'start' })
  }, [tab])
  return (
    <div ref={findings}>
      <RoadmapFindings saysNone={saysNone} />
    </div>
  )
}
