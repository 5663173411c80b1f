/*
 * Holds the pieces that the record readers share: the panel around them, rows of label and value,
 * the sentence on a plan, and the sections for milestones and findings. The two sections render
 * nothing when they have nothing to list, so a reader can place them without a check of its own.
 * Reader and the readers inside it need the roadmap context around them.
 */
import { type ReactNode, useMemo } from 'react'

import { PANEL_HELP } from '#renderer/kit/guide/helpTopics.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Mark } from '#renderer/kit/marks/Mark.tsx'
import { Panel, type PanelProps } from '#renderer/kit/panels/Panel.tsx'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import { findingWords } from '#renderer/model/findings/findingWords.ts'
import type { Transition } from '#renderer/model/kinds/transition.ts'
import type { DateFinding } from '#renderer/model/plans/dateFindings.ts'
import { PLAN_STATUS_LABEL } from '#renderer/model/plans/planStatus.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'
import { byId } from '#shared/order.ts'

import { useWindowWords } from '../../useWindowWords.ts'
import { datedMilestones } from '../planLane.tsx'
import { useRoadmap } from '../roadmapContext.ts'
import { keyOfFinding, markOf } from '../roadmapFacts.ts'

/**
 * The head fields go to Panel unchanged; foot and children are placed inside it.
 */
interface ReaderProps extends Pick<PanelProps, 'facts' | 'kind' | 'name' | 'status'> {
  readonly foot: ReactNode
  readonly children: ReactNode
}

/** The panel of what is picked on the roadmap. */
export function Reader({ foot, children, ...head }: ReaderProps) {
  // Closing picks the same id once more, which lets the record go. The check for undefined keeps a
  // close without a pick from calling pick.
  const { picked, pick } = useRoadmap()
  return (
    <Panel {...head} helpAt={PANEL_HELP.roadmap} onClose={() => picked !== undefined && pick(picked)}>
      {children}
      {foot && <div className="roadmap__foot">{foot}</div>}
    </Panel>
  )
}

/**
 * Rows are keyed by position, because labels can repeat: two elements that a plan introduces have
 * the same role word.
 */
export function Facts({ rows }: { readonly rows: readonly (readonly [label: string, value: ReactNode])[] }) {
  return (
    <dl className="kit-rows">
      {rows.map(([label, value], at) => (
        <div key={at} className="kit-row">
          <dt>{label}</dt>
          <dd>{value}</dd>
        </div>
      ))}
    </dl>
  )
}

/** Such as "Running. 6 Jan 2025 to 30 Jun 2032, owned by Lotte Rijsbeek." */
export function usePlanFacts(plan: Transition): string {
  const { t } = useStrings()
  const windowWords = useWindowWords()
  const names = usePersonNames()
  // Without an owner the sentence stops after the window, with no comma left over.
  const { status, owner } = plan
  const owned = owner === undefined ? '' : `, ${t('plan.ownedBy', { name: names.text(owner) })}`
  return `${t(PLAN_STATUS_LABEL[status])}. ${windowWords(plan)}${owned}.`
}

export function Milestones({ plan }: { readonly plan: Transition }) {
  const { t, language } = useStrings()
  // Sorted by day here, since datedMilestones keeps the order of the plan. The result is kept
  // until another plan object comes in.
  const dated = useMemo(
    () => datedMilestones(plan).toSorted((one, other) => byId(one.day, other.day)),
    [plan],
  )
  // Has to come after the hooks, which must run in the same order on each render.
  if (dated.length === 0) return null
  return (
    <PanelSection title={t('roadmap.milestones')}>
      <Facts
        rows={dated.map(({ day, label }) => [formatDay(day, language), label || t('plan.milestoneNoName')])}
      />
    </PanelSection>
  )
}

/** The findings about one record. */
export function FindingsAbout({ about }: { readonly about: readonly DateFinding[] }) {
  // Each finding is marked by its own weight, not by the heaviest in the list. The fallback to
  // review is there for the type: markOf gives undefined just for a missing list.
  const { t, language } = useStrings()
  if (about.length === 0) return null
  return (
    <PanelSection title={t('check.title')}>
      <ul className="roadmap__about">
        {about.map((finding) => (
          <li key={keyOfFinding(finding)}>
            <Mark kind={markOf([finding]) ?? 'review'} />
            <span>{findingWords(finding, t, language)}</span>
          </li>
        ))}
      </ul>
    </PanelSection>
  )
}
