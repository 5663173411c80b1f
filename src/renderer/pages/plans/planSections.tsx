import type { ReactNode } from 'react'

import { MarkdownDocument } from '#renderer/kit/recordPage/MarkdownDocument.tsx'
import { headingDom, type RecordSection, sectionDom } from '#renderer/kit/recordPage/recordSections.ts'
import { CitationsSection, CommentThread } from '#renderer/lazyParts.ts'
import { type Heading, headingsAt } from '#renderer/model/documents/headings.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { portProgress, portsOf } from '#renderer/model/plans/interfacePorts.ts'
import { RecordChanges } from '#renderer/records/changes/RecordChanges.tsx'
import { drawnHeading } from '#renderer/records/documents/drawnHeading.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { AddButton } from './AddButton.tsx'
import { BoardRows } from './BoardRows.tsx'
import { ChangesRows } from './changes/ChangesRows.tsx'
import { MilestoneRows } from './changes/MilestoneRows.tsx'
import { restableOn, RestsOnRows } from './changes/RestsOnRows.tsx'
import { PlanInterfaces } from './interfaces/PlanInterfaces.tsx'
import type { AddForm, OpenPlan, PlanSection } from './planContext.ts'
import { PlanText } from './PlanText.tsx'
import { Reorganisation } from './reorganisation/Reorganisation.tsx'

interface SectionsGiven {
  readonly open: OpenPlan
  readonly model: StoredModel
  readonly t: Translate
  readonly onOpenElement: (id: string) => void
}

type Section = RecordSection & { readonly id: PlanSection }

export function planSections(given: SectionsGiven): readonly Section[] {
  return [...movesSections(given), documentSection(given), ...aroundSections(given)]
}

/** What the plan does, when, and on which ground. */
function movesSections({ open, model, t }: SectionsGiven): readonly Section[] {
  const { plan, isOpen } = open
  const group = t('plan.groupMoves')
  const ported = portProgress(portsOf(model, plan))
  const addButton = (form: AddForm, words: string, guide?: string): ReactNode =>
    open.mayWrite && <AddButton form={form} words={t(words)} guide={guide} />
  return [
    {
      id: 'changes',
      heading: t('roadmap.touches'),
      group,
      count: plan.elements.length,
      aside: addButton('element', 'plan.addElement', 'plan.addElement'),
      children: <ChangesRows />,
    },
    {
      id: 'interfaces',
      heading: t('plan.interfaces'),
      group,
      count: t('roadmap.countOf', { count: ported.done, total: ported.total }),
      folded: !isOpen('interfaces'),
      children: <PlanInterfaces />,
    },
    {
      id: 'units',
      heading: t('plan.units'),
      group,
      count: plan.moves?.length ?? 0,
      folded: !isOpen('units'),
      children: <Reorganisation />,
    },
    {
      id: 'milestones',
      heading: t('roadmap.milestones'),
      group,
      count: plan.milestones.length,
      aside: addButton(
        'milestone',
        'plan.milestoneName',
        plan.milestones.length === 0 ? 'plan.milestone' : undefined,
      ),
      children: <MilestoneRows />,
    },
    {
      id: 'restsOn',
      heading: t('roadmap.restsOn'),
      group,
      count: plan.decisions.length,
      aside:
        restableOn(plan, model.decisions ?? []).length > 0 &&
        addButton('decision', 'plan.decision', 'plan.addDecision'),
      children: <RestsOnRows />,
    },
  ]
}

function documentSection({ open: { plan }, t, onOpenElement }: SectionsGiven): Section {
  const heading = t('plan.document')
  const headings = headingsAt(plan.body)
  return {
    id: 'document',
    heading,
    group: heading,
    within: headings.flatMap(({ level, text, at }, index) =>
      level > 2 ? [] : [{ id: `${at}`, label: text, onPress: () => showHeading(headings, index) }],
    ),
    children: (
      <MarkdownDocument>
        <PlanText text={plan.body} onOpenElement={onOpenElement} />
      </MarkdownDocument>
    ),
  }
}

function showHeading(headings: readonly Heading[], index: number): void {
  const drawing = document.querySelector(`#${sectionDom('document')} [data-document]`)
  const shown = drawing && drawnHeading(drawing, headings, index)
  const target = shown ?? document.getElementById(headingDom('document'))
  target?.scrollIntoView({ block: 'start' })
}

function aroundSections({ open, t }: SectionsGiven): readonly Section[] {
  const { plan, boards } = open
  const group = t('plan.groupAround')
  const about = { kind: 'transition', id: plan.id } as const
  return [
    { id: 'boards', heading: t('plan.boards'), group, count: boards.length, children: <BoardRows /> },
    {
      id: 'principles',
      heading: t('plan.principles'),
      group,
      children: <CitationsSection about={about} subject={`${plan.title}\n${plan.body}`} headed={false} />,
    },
    {
      id: 'history',
      heading: t('plan.changesLog'),
      group,
      children: <RecordChanges about={about} first="proposed" nothing={t('history.noneFor')} />,
    },
    {
      id: 'comments',
      heading: t('plan.comments'),
      group,
      headless: true,
      children: <CommentThread about={about} />,
    },
  ]
}
