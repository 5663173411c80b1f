/*
 * Shows the picked connection in the side panel: its two ends, its type, the days it holds and the
 * findings about it. Names come from the elements that the roadmap holds, while the button leads
 * to the element at the source end.
 */
import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import { type Relation, RELATION_LABEL } from '#renderer/model/kinds/relation.ts'
import { isDay } from '#renderer/model/kinds/storedDays.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { useRoadmap } from '../roadmapContext.ts'
import { useConnectionName } from '../useConnectionName.ts'
import { Facts, FindingsAbout, Reader } from './ReaderFacts.tsx'

export function ConnectionReader({ relation }: { readonly relation: Relation }) {
  const { t, language } = useStrings()
  const { moves } = useParts()
  // Filters the whole list of findings below, since leadingTo gathers them under plans and
  // elements. The subject is compared as well as the id, because an id alone does not say which
  // kind of record a finding is about.
  const { held, findings } = useRoadmap()
  const name = useConnectionName()(relation)
  const { id, type, sourceId, targetId, validFrom, validUntil } = relation
  // An end that the scope does not hold shows its bare id.
  const nameOf = (elementId: string) => held.get(elementId)?.name ?? elementId
  // Gives one row or none, so that spreading the result leaves no empty row for a missing or
  // invalid day.
  const dated = (label: string, day: string | undefined) =>
    isDay(day) ? [[t(label), formatDay(day, language)] as const] : []
  return (
    <Reader
      kind={t('roadmap.connection')}
      name={name}
      foot={
        <Button onClick={() => moves.go({ page: 'element', id: sourceId })}>
          {t('roadmap.showOnBoard')}
        </Button>
      }
    >
      <Facts
        rows={[
          [t('roadmap.endFrom'), nameOf(sourceId)],
          [t('roadmap.endTo'), nameOf(targetId)],
          [t('roadmap.connectionType'), t(RELATION_LABEL[type])],
          ...dated('roadmap.planFrom', validFrom),
          ...dated('roadmap.planTo', validUntil),
        ]}
      />
      <FindingsAbout about={findings.filter((each) => each.subject === 'relation' && each.id === id)} />
    </Reader>
  )
}
