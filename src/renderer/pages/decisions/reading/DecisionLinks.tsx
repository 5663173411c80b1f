import '#renderer/kit/buttons/link.css'
import { Fragment } from 'react'

import { useLeaveSurface } from '#renderer/kit/drafts/leaveWithDrafts.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PropertyRow } from '#renderer/kit/propertyRows/PropertyRow.tsx'
import { PropertyRows } from '#renderer/kit/propertyRows/PropertyRows.tsx'
import { formatSolutionNumber } from '#renderer/model/analysis/labels.ts'
import { formatAdrNumber } from '#renderer/model/decisions/decisions.ts'
import { transitionLabel } from '#renderer/model/plans/planStatus.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import type { ShownDecision } from '../shownDecision.ts'

interface DecisionLinksProps {
  readonly shown: ShownDecision
  readonly onSelect: (id: string) => void
}

interface RecordLink {
  readonly id: string
  readonly label: string
  /** Absent where the record is gone. */
  readonly onPress?: (() => void) | undefined
}

/** What a decision replaces and is replaced by, and what rests on it. */
export function DecisionLinks({ shown, onSelect }: DecisionLinksProps) {
  const { t } = useStrings()
  const { model } = useScopeSession()
  const { moves } = useParts()
  const leave = useLeaveSurface()
  const { decision, list, above } = shown
  const { id, status, supersededBy, supersedes = [] } = decision
  const { solutions = [], transitions = [] } = above ? {} : model

  const decisionLink = (other: string): RecordLink => {
    const named = list.find((each) => each.id === other)
    return named
      ? {
          id: other,
          label: `${formatAdrNumber(named.number)} ${named.title}`,
          onPress: () => leave(() => onSelect(other)),
        }
      : { id: other, label: other }
  }
  const doorTo = (page: string, record: string) => () => moves.go({ page, id: record }, { over: true })
  const willReplace = status !== 'accepted' && status !== 'superseded'

  const lines: readonly { readonly term: string; readonly links: readonly RecordLink[] }[] = [
    {
      term: 'adr.supersededByLine',
      links: list.filter((each) => each.id === supersededBy).map((each) => decisionLink(each.id)),
    },
    {
      term: 'adr.supersedesLine',
      links: list.filter((each) => each.supersededBy === id).map((each) => decisionLink(each.id)),
    },
    { term: 'adr.willSupersedeLine', links: willReplace ? supersedes.map(decisionLink) : [] },
    {
      term: 'adr.decidedFor',
      links: solutions
        .filter((solution) => solution.decision === id)
        .map((solution) => ({
          id: solution.id,
          label: `${formatSolutionNumber(solution.number)} ${solution.title}`,
          onPress: doorTo('observations', solution.id),
        })),
    },
    {
      term: 'adr.plans',
      links: transitions
        .filter(({ decisions }) => decisions.includes(id))
        .map((plan) => ({
          id: plan.id,
          label: `${transitionLabel(plan)} ${plan.title}`,
          onPress: doorTo('plan', plan.id),
        })),
    },
  ]
  return (
    <PropertyRows readOnly>
      {lines
        .filter(({ links }) => links.length > 0)
        .map(({ term, links }) => (
          <PropertyRow key={term} label={t(term)} display={<Links links={links} />} />
        ))}
    </PropertyRows>
  )
}

function Links({ links }: { readonly links: readonly RecordLink[] }) {
  return (
    <span>
      {links.map(({ id, label, onPress }, at) => (
        <Fragment key={id}>
          {at > 0 && ', '}
          {onPress ? (
            <button type="button" className="kit-link" onClick={onPress}>
              {label}
            </button>
          ) : (
            label
          )}
        </Fragment>
      ))}
    </span>
  )
}
