import './plan.css'
import { useState } from 'react'
import { flushSync } from 'react-dom'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { ConfirmDialog } from '#renderer/kit/dialogs/ConfirmDialog.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PageDialog } from '#renderer/kit/pages/PageDialog.tsx'
import { PageState } from '#renderer/kit/pages/PageState.tsx'
import { RecordActions } from '#renderer/kit/recordPage/RecordActions.tsx'
import { RecordPage } from '#renderer/kit/recordPage/RecordPage.tsx'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import type { Transition } from '#renderer/model/kinds/transition.ts'
import { transitionLabel } from '#renderer/model/plans/planStatus.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useFrame, useFrameStore, usePlace } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { placeOf } from './changes/milestoneEdits.ts'
import { PlanMoveDialog } from './interfaces/PlanMoveDialog.tsx'
import { type OpenPlan, PlanContext, type PlanSection, usePlan } from './planContext.ts'
import { type PlansAccess, PlansContext } from './plansAccess.ts'
import { planSections } from './planSections.tsx'
import { datedMilestones } from './roadmap/planLane.tsx'
import { PlanNext } from './standing/PlanNext.tsx'
import { PlanStatusLine } from './standing/PlanStatusLine.tsx'
import { TimeStrip } from './TimeStrip.tsx'
import { useOpenPlan } from './useOpenPlan.ts'
import { usePlanWrites } from './usePlanWrites.ts'
import { WritePlan } from './WritePlan.tsx'

export interface PlanPageProps {
  readonly access: PlansAccess
}

/** One plan: what will change, when, and on which ground. */
export function PlanPage({ access }: PlanPageProps) {
  const { t } = useStrings()
  const { moves } = useParts()
  const { id } = usePlace()
  const { transitions = [] } = useScopeSession().model
  const plan = transitions.find((each) => each.id === id)
  const [writing, write] = useState<Transition>()
  return (
    <PageDialog onClose={moves.close} aria-label={t('plan.page')}>
      <PlansContext value={access}>
        {plan ? (
          <PlanRecord key={plan.id} plan={plan} onWrite={() => write(plan)} />
        ) : (
          <PageState
            state="empty"
            title={t('plan.gone')}
            action={{ label: t('plan.close'), onPress: moves.close }}
          />
        )}
        {/* It outlives the plan, so that nothing written is lost with it. */}
        {writing && <WritePlan begun={writing} onClose={() => write(undefined)} />}
      </PlansContext>
    </PageDialog>
  )
}

interface PlanRecordProps {
  readonly plan: Transition
  readonly onWrite: () => void
}

function PlanRecord({ plan, onWrite }: PlanRecordProps) {
  const { t } = useStrings()
  const { moves } = useParts()
  const { model } = useScopeSession()
  const { scope, tab } = usePlace()
  const open = useOpenPlan(plan)
  const back = useBackToRoadmap(plan.id)
  const sections = planSections({
    open,
    model,
    t,
    onOpenElement: (id) => moves.go({ page: 'element', id }),
  })
  return (
    <PlanContext value={open}>
      <RecordPage
        back={{ label: t('plan.back'), onPress: back }}
        code={transitionLabel(plan)}
        title={plan.title}
        onRename={open.mayWrite ? (title) => void open.set({ title }) : undefined}
        actions={<PlanActions onWrite={onWrite} />}
        status={<PlanStatusLine mayBeInitiative={scope !== ROOT_SCOPE} />}
        next={open.mayWrite && <PlanNext />}
        band={<PlanStrip />}
        section={tab}
        onSection={(section) => open.goTo(section as PlanSection)}
        sections={sections}
        dataGuide="plan.page"
      />
    </PlanContext>
  )
}

/** The page may have been opened from elsewhere, and from there a person finds the way to all plans too. */
function useBackToRoadmap(id: string): () => void {
  const { moves } = useParts()
  const below = useFrame(useFrameStore(), 'under')?.at(-1)
  return () => (below?.page === 'roadmap' ? moves.close() : moves.go({ page: 'roadmap', id }))
}

function PlanStrip() {
  const { t } = useStrings()
  const { todayDay: today } = useParts()
  const { plan, milestone, goTo, pickMilestone } = usePlan()
  return (
    <TimeStrip
      label={t('plan.strip')}
      today={today}
      from={plan.from}
      to={plan.to}
      items={datedMilestones(plan)}
      pickedId={milestone && `${placeOf(plan.milestones, milestone.opened)}`}
      onPick={(id) => {
        // The section takes the focus as it comes into view, and the field that then opens is to have it.
        flushSync(() => goTo('milestones'))
        pickMilestone(id)
      }}
    />
  )
}

function PlanActions({ onWrite }: { readonly onWrite: () => void }) {
  const { t } = useStrings()
  const { share } = useParts()
  const { scope } = usePlace()
  const open = usePlan()
  const { plan, mayWrite } = open
  const [asked, ask] = useState<'delete' | 'move'>()
  return (
    <>
      <RecordActions
        verbs={
          mayWrite && (
            <Button variant="quiet" data-guide="plan.move" onClick={() => ask('move')}>
              {t('roadmap.shift')}
            </Button>
          )
        }
        edit={mayWrite ? { onPress: onWrite, guide: 'plan.editText' } : undefined}
        moreLabel={t('plan.page')}
        more={[
          {
            label: t('common.copyLink'),
            onSelect: () => share.shareTo({ scope, page: 'plan', id: plan.id }),
          },
          ...(mayWrite && scope !== ROOT_SCOPE ? [initiativeEntry(open, t)] : []),
          ...(mayWrite
            ? [{ label: `${t('roadmap.delete')}…`, final: true, onSelect: () => ask('delete') }]
            : []),
        ]}
      />
      {asked === 'move' && <PlanMoveDialog onClose={() => ask(undefined)} />}
      {asked === 'delete' && <DeletePlan onClose={() => ask(undefined)} />}
    </>
  )
}

/** The plans of scopes below show on the roadmap once they are initiatives. */
function initiativeEntry({ plan, set }: OpenPlan, t: Translate) {
  const { initiative = false } = plan
  return {
    label: t(initiative ? 'plan.initiativeTurnOff' : 'plan.initiativeTurnOn'),
    checked: initiative,
    onSelect: () => void set({ initiative: initiative ? undefined : true }),
  }
}

function DeletePlan({ onClose }: { readonly onClose: () => void }) {
  const { t } = useStrings()
  const { moves } = useParts()
  const { plan } = usePlan()
  const writes = usePlanWrites()
  return (
    <ConfirmDialog
      open
      title={t('roadmap.deleteConfirm', { name: plan.title })}
      body={t('roadmap.deleteBody')}
      cancelLabel={t('common.cancel')}
      confirmLabel={t('roadmap.delete')}
      onCancel={onClose}
      onConfirm={() => {
        if (!writes.removeTransition(plan.id)) return
        onClose()
        moves.close()
      }}
    />
  )
}
