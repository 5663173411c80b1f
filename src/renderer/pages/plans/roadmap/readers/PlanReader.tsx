/*
 * Shows a picked plan of the scope in the side panel: its facts, milestones, the elements it
 * touches with their roles, its interface progress and the findings that lead to it. The foot
 * opens the plan itself and, where there is a board, offers the days of its milestones to show the
 * board on.
 */
import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import { MenuButton } from '#renderer/kit/surfaces/MenuButton.tsx'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import { transitionLabel } from '#renderer/model/plans/planStatus.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { roleWord } from '../../planRoles.ts'
import { usePlansAccess } from '../../plansAccess.ts'
import { datedMilestones } from '../planLane.tsx'
import { useRoadmap } from '../roadmapContext.ts'
import type { PlanTrack } from '../roadmapFacts.ts'
import { Facts, FindingsAbout, Milestones, Reader, usePlanFacts } from './ReaderFacts.tsx'

/**
 * The props are the whole track, so RecordReader can spread it; the run in it is not read here.
 */
export function PlanReader({ plan, ported }: PlanTrack) {
  const { t, language } = useStrings()
  const { moves } = useParts()
  const { board } = usePlansAccess()
  // Held has the elements of the scope as they are now. A plan may still name one that is no
  // longer there, and its row then says so in place of a name.
  const { leadingTo, held } = useRoadmap()
  const { id, title, elements } = plan
  // Stays in plan order, which the menu follows, whereas the Milestones section sorts by day. With
  // no dated milestone the menu is left out.
  const dated = datedMilestones(plan)
  return (
    <Reader
      kind={transitionLabel(plan)}
      name={title}
      facts={usePlanFacts(plan)}
      foot={
        <>
          <Button onClick={() => moves.go({ page: 'plan', id }, { over: true })}>
            {t('roadmap.openPlan')}
          </Button>
          {board && dated.length > 0 && (
            <MenuButton
              variant="quiet"
              label={t('roadmap.showBoardOn')}
              items={dated.map(({ day, label }) => ({
                label: `${formatDay(day, language)} ${label}`,
                // Each item keeps the stored day, as the label holds that day already put into
                // words.
                onSelect: () => board.show(day),
              }))}
            />
          )}
        </>
      }
    >
      <Milestones plan={plan} />
      {elements.length > 0 && (
        <PanelSection title={t('roadmap.touches')}>
          <Facts
            rows={[
              ...elements.map(
                ({ elementId, role }) =>
                  [roleWord(role, t), held.get(elementId)?.name ?? t('plan.goneElement')] as const,
              ),
              ...(ported.total > 0 ? [[t('plan.interfaces'), t('plan.interfacesRow', ported)] as const] : []),
            ]}
          />
        </PanelSection>
      )}
      <FindingsAbout about={leadingTo.get(id) ?? []} />
    </Reader>
  )
}
