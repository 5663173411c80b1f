/*
 * Offers the ways to the comparisons of a block, shaped by how many scopes compare it: nothing for
 * none, a button naming the scope for one, and a menu for more.
 */
import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { MenuButton } from '#renderer/kit/surfaces/MenuButton.tsx'
import { useBlocks } from '#renderer/records/buildingBlocks/blocksContext.ts'

interface ComparisonsOfProps {
  /** Of the block. */
  readonly id: string
  /** Told the scope that compares. */
  readonly onOpen: (scope: string) => void
}

/** Leads to where the options of a block are compared. */
export function ComparisonWays({ id, onOpen }: ComparisonsOfProps) {
  const { t } = useStrings()
  const { evaluationsOf, nameOfScope } = useBlocks()
  // Two evaluations in sales and care give only 'sales' and others ['care'], hence a menu; with
  // sales alone others is empty, hence a button.
  const [only, ...others] = evaluationsOf(id).map(({ scope }) => scope)
  if (only === undefined) return null
  if (others.length === 0) {
    return (
      <Button variant="quiet" onClick={() => onOpen(only)}>
        {t('blocks.comparisonIn', { scope: nameOfScope(only) })}
      </Button>
    )
  }
  // The first scope is put back in front, so the menu keeps the order of the evaluations.
  return (
    <MenuButton
      variant="quiet"
      label={t('blocks.whereUsed')}
      items={[only, ...others].map((scope) => ({ label: nameOfScope(scope), onSelect: () => onOpen(scope) }))}
    />
  )
}
