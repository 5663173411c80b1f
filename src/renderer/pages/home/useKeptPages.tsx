import type { ReactNode } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { BookmarkIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { DeploymentIcon } from '#renderer/kit/icons/BoardIcons.tsx'
import {
  BlockIcon,
  DecisionIcon,
  DocumentIcon,
  ObservationIcon,
  RegisterIcon,
  TimelineIcon,
} from '#renderer/kit/icons/RecordIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { MenuButton } from '#renderer/kit/surfaces/MenuButton.tsx'
import { formatAdrNumber } from '#renderer/model/decisions/decisions.ts'
import { isStandIn } from '#renderer/model/elements/standIns.ts'
import { findingWords } from '#renderer/model/findings/findingWords.ts'
import { isTechnology } from '#renderer/model/kinds/elementKinds.ts'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { flattenScopes } from '#renderer/model/treeIndex/scopeTree.ts'
import { treeRecords } from '#renderer/model/treeIndex/treeRecords.ts'
import { blockPlace } from '#renderer/records/buildingBlocks/blockPlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { blocksComparedAt, blocksFact, blocksHeld } from './facts/blocksFact.ts'
import { decisionsFact, observationsFact, roadmapFact } from './facts/homeFacts.ts'
import type { OrganisationPages } from './facts/organisationPages.ts'
import { useHome } from './homeContext.ts'
import { useRegisterFacts } from './useRegisterFacts.ts'

/** A page of the home, with what it says of itself there. */
export interface KeptPage {
  readonly page: string
  readonly testId: string
  readonly label: string
  readonly icon?: ReactNode
  readonly guide?: string
  readonly fact: string
  readonly holds: boolean
  /** It has something to say also where the scope itself keeps nothing. */
  readonly isRow?: boolean
  /** It reads the whole organisation. */
  readonly isAcross?: boolean
  readonly end?: ReactNode
  open(): void
}

/** What the scope of the home keeps besides its views, page by page. */
export function useKeptPages(pages: OrganisationPages): readonly KeptPage[] {
  const { t, language } = useStrings()
  const { findings, moves, tree } = useParts()
  const { path, here, scope } = useHome()
  const registers = useRegisterFacts(path)
  const undrawn = undrawnIn(scope?.model)
  const { own, inForce } = usePrincipleCounts(path)
  const { observations, decisions, roadmap, documentation } = pages
  const { latest } = decisions
  const { finding, opens } = roadmap
  const below = findings.localObservations
  const blocks = blocksHeld(tree.index, path)
  const comparedHere = blocksComparedAt(tree.index, path)
  const open = (page: string, id?: string) => moves.go({ scope: path, page, ...(id !== undefined && { id }) })

  const isRoot = path === ROOT_SCOPE
  const hasBelow = here.children.length > 0

  const kept: readonly (Omit<KeptPage, 'open'> | false)[] = [
    {
      page: 'observations',
      testId: 'open-observations',
      label: t('common.observations'),
      icon: <ObservationIcon />,
      guide: 'org.card.observations',
      fact: observationsFact(pages, below, t, language),
      holds: observations.total + observations.bright + below + observations.causes.length > 0,
    },
    {
      page: 'principles',
      testId: 'open-principles',
      label: t('principles.card'),
      icon: <BookmarkIcon size={18} />,
      guide: 'org.card.principles',
      fact: t('principles.cardCount', { own, inForce }),
      holds: own > 0,
      isRow: inForce > 0,
    },
    {
      page: 'decisions',
      testId: 'open-decisions',
      label: t('common.decisions'),
      icon: <DecisionIcon />,
      guide: 'org.card.decisions',
      fact: decisionsFact(pages, t, language),
      holds: decisions.statuses.length > 0,
      end: latest && (
        <Button
          variant="quiet"
          size="small"
          title={t('org.latest', { name: `${formatAdrNumber(latest.number)} ${latest.title}` })}
          onClick={() => open('decisions', latest.id)}
        >
          {t('org.latest', { name: formatAdrNumber(latest.number) })}
        </Button>
      ),
    },
    {
      page: 'roadmap',
      testId: 'open-roadmap',
      label: t('common.roadmap'),
      icon: <TimelineIcon />,
      guide: 'org.card.roadmap',
      fact: roadmapFact(pages, findings.initiatives, t, language),
      holds: roadmap.statuses.length + findings.initiatives > 0,
      end: finding && opens && (
        <Button
          variant="quiet"
          size="small"
          aria-label={`${t('org.findingShow')}: ${findingWords(finding, t, language)}`}
          onClick={() => moves.go({ scope: path, ...opens })}
        >
          {t('org.findingShow')}
        </Button>
      ),
    },
    {
      page: 'documentation',
      testId: 'open-documentation',
      label: t('common.documentation'),
      icon: <DocumentIcon />,
      fact:
        documentation.elements > 0
          ? t(documentation.described === 1 ? 'org.describedOne' : 'org.describedOther', {
              count: documentation.described,
              total: documentation.elements,
            })
          : '',
      holds: documentation.described > 0,
    },
    {
      page: 'blocks',
      testId: 'open-block-register',
      label: t('homeBlocks.card'),
      icon: <BlockIcon />,
      guide: 'org.card.blocks',
      fact: blocksFact(blocks, path, t),
      holds: blocks.kept + blocks.compared > 0,
      end: comparedHere.length > 0 && (
        <MenuButton
          variant="quiet"
          size="small"
          label={t('homeBlocks.comparisons', { count: comparedHere.length })}
          menuLabel={t('homeBlocks.comparisonsMenu')}
          items={comparedHere.map(({ id, name }) => ({
            label: name,
            onSelect: () => moves.go({ ...blockPlace(id, path), scope: path }),
          }))}
        />
      ),
    },
    (undrawn.applications || (hasBelow && !isRoot)) && {
      page: 'register',
      testId: 'open-register',
      label: t('frame.applications'),
      icon: <RegisterIcon />,
      guide: 'org.card.register',
      fact: registers.register,
      holds: undrawn.applications || registers.register !== '',
    },
    (undrawn.technology || hasBelow || isRoot) && {
      page: 'technologyRegister',
      testId: 'open-technology',
      label: t('org.technology'),
      icon: <DeploymentIcon />,
      guide: 'org.card.technology',
      fact: registers.technology,
      holds: undrawn.technology || (registers.technology !== '' && !isRoot),
      isAcross: isRoot && !undrawn.technology,
    },
    isRoot && {
      page: 'topics',
      testId: 'open-topic-catalogue',
      label: t('topics.title'),
      guide: 'org.card.topics',
      fact: '',
      holds: false,
      isAcross: true,
    },
  ]
  return kept.filter((each) => each !== false).map((each) => ({ ...each, open: () => open(each.page) }))
}

/** What a scope without a view has in the registers: its home would else call it empty. */
function undrawnIn({ diagrams, elements }: Pick<StoredModel, 'diagrams' | 'elements'> = NOTHING) {
  const own = diagrams.length > 0 ? [] : elements.filter((element) => !isStandIn(element))
  return {
    applications: own.some(({ kind }) => kind === 'application'),
    technology: own.some(isTechnology),
  }
}

const NOTHING = { diagrams: [], elements: [] }

/** Those that the scope keeps, and all that hold there. */
function usePrincipleCounts(path: string) {
  const { organisation, todayDay, tree } = useParts()
  const { inForce } = treeRecords(tree.index, flattenScopes(organisation.tree), todayDay)
  const standing = inForce(path).filter(({ principle }) => principle.status !== 'retired')
  return { own: standing.filter(({ via }) => via === 'here').length, inForce: standing.length }
}
