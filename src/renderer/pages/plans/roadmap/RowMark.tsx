import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Mark } from '#renderer/kit/marks/Mark.tsx'

import { useRoadmap } from './roadmapContext.ts'
import { markOf } from './roadmapFacts.ts'

/** Says that a check has found something about the record of a row. */
export function RowMark({ id }: { readonly id: string }) {
  const { t } = useStrings()
  const kind = markOf(useRoadmap().leadingTo.get(id))
  return kind && <Mark kind={kind} label={t('roadmap.rowHasFinding')} />
}
