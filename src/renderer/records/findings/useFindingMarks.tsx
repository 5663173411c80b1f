import type { ReactNode } from 'react'

import { type Checked, splitMarked } from '#renderer/model/findings/checkMarks.ts'
import { checkMarkId } from '#renderer/model/kinds/checkMark.ts'

import { AcceptedFindings } from './AcceptedFindings.tsx'
import { MarkAsIntended } from './MarkAsIntended.tsx'
import { useCheckMarking } from './useCheckMarking.ts'

interface FindingMarksGiven<Item> {
  /** Nothing for a line that carries no finding: it always shows. */
  checkedOf(item: Item): Checked | undefined
  sentence(item: Item): string
  /** Under this key the window remembers whether the accepted ones are unfolded. */
  readonly remember?: string
}

interface FindingMarks<Item> {
  readonly shown: readonly Item[]
  /** The press that accepts an item, where the person may. */
  readonly more: (item: Item) => ReactNode
  readonly accepted: ReactNode
}

/** Sets apart what was accepted as intended, in any list whose items are findings or carry one. */
export function useFindingMarks<Item>(
  items: readonly Item[],
  { checkedOf, sentence, remember }: FindingMarksGiven<Item>,
): FindingMarks<Item> {
  const marking = useCheckMarking()
  const { shown, marked } = splitMarked(items, marking.marks, checkedOf)
  return {
    shown,
    more(item) {
      const found = checkedOf(item)
      if (!found || marking.markableIn(found) === undefined) return null
      return (
        <MarkAsIntended
          sentence={sentence(item)}
          onMark={async (reason) => (await marking.markAll([found], reason)).length > 0}
        />
      )
    },
    accepted: (
      <AcceptedFindings
        remember={remember}
        items={marked.map(({ item, scope, mark }) => ({
          key: `${scope} ${checkMarkId(mark)}`,
          sentence: sentence(item),
          on: mark.on,
          ...(mark.reason !== undefined && { reason: mark.reason }),
          ...(marking.mayChange(scope) && {
            onTakeBack: () => void marking.takeBackAll([{ scope, mark }]),
          }),
        }))}
      />
    ),
  }
}
