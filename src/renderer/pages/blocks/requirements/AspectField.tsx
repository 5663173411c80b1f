import { SelectField } from '#renderer/kit/fields/SelectField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { BlockCapability } from '#renderer/model/kinds/buildingBlock.ts'
import { same } from '#renderer/model/lists/sameData.ts'
import { useBlocks } from '#renderer/records/buildingBlocks/blocksContext.ts'

import { useBlock } from '../blockContext.ts'

type Aspect = BlockCapability['aspect']

interface AspectFieldProps {
  readonly value: Aspect
  /** The aspect that the capability has; one that is no longer in force can be kept. */
  readonly held?: Aspect
  readonly onChange: (aspect: Aspect) => void
}

/** Which aspect of a principle a capability serves. */
export function AspectField({ value, held, onChange }: AspectFieldProps) {
  const { t } = useStrings()
  const { aspectChoices, aspectLabel } = useBlocks()
  const choices = aspectChoices(useBlock().row.scope)
  const isOffered = (aspect: Aspect) => choices.some((choice) => same(choice.aspect, aspect))
  const kept = held && !isOffered(held) ? held : undefined
  const at = choices.findIndex((choice) => same(choice.aspect, value))
  return (
    <SelectField
      label={t('blocks.aspectField')}
      value={at < 0 ? '' : String(at)}
      options={[
        { value: '', label: (kept && aspectLabel(kept)?.label) ?? t('blocks.noAspect') },
        ...choices.map(({ label }, index) => ({ value: String(index), label })),
      ]}
      onChange={(index) => onChange(index === '' ? kept : choices[Number(index)]?.aspect)}
    />
  )
}
