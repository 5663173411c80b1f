/*
 * Shows what is known of the options of a block, in one of three forms. With evaluations it draws
 * a grid for each scope that compares, under one shared legend. Without them it falls back to the
 * grid of requirements, and it draws nothing when that would be empty.
 */
import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Section } from '#renderer/kit/pages/Section.tsx'
import type { Element } from '#renderer/model/kinds/element.ts'
import { useBlocks } from '#renderer/records/buildingBlocks/blocksContext.ts'
import { EvaluationGrid } from '#renderer/records/buildingBlocks/EvaluationGrid.tsx'
import { BallLegend } from '#renderer/records/buildingBlocks/LevelBall.tsx'
import { RequirementsGrid } from '#renderer/records/buildingBlocks/RequirementsGrid.tsx'

interface BlockComparisonsProps {
  readonly block: Element
  /** Told the scope that compares. */
  readonly onOpen: (scope: string) => void
  /**
   * Without it the requirements are shown with no button leading to them.
   */
  readonly onRequirements?: () => void
}

/** How scopes compare the options of a block; until one does, what it must provide. */
export function BlockComparisons({ block, onOpen, onRequirements }: BlockComparisonsProps) {
  const { t } = useStrings()
  const { evaluationsOf, nameOfScope } = useBlocks()
  const { id, capabilities = [], contexts = [] } = block
  const evaluations = evaluationsOf(id)
  if (evaluations.length === 0) {
    // The grid needs both sides: three capabilities without a usage context, or contexts without a
    // capability, give no cell to show.
    if (capabilities.length === 0 || contexts.length === 0) return null
    return (
      <Section
        title={t('blocks.requirements')}
        aside={
          onRequirements && (
            <Button size="small" variant="quiet" onClick={onRequirements}>
              {t('blocks.openRequirements')}
            </Button>
          )
        }
      >
        <RequirementsGrid block={block} />
      </Section>
    )
  }
  // The scope can serve as key as long as it has one evaluation of this block; the legend stands
  // outside the sections so that it is drawn once.
  return (
    <>
      {evaluations.map(({ scope, evaluation }) => (
        <Section
          key={scope}
          title={t('blocks.comparisonIn', { scope: nameOfScope(scope) })}
          aside={
            <Button size="small" variant="quiet" onClick={() => onOpen(scope)}>
              {t('blocks.openComparison')}
            </Button>
          }
        >
          <EvaluationGrid plain block={block} evaluation={evaluation} />
        </Section>
      ))}
      <div className="rec-levels-said">
        <BallLegend />
      </div>
    </>
  )
}
