/*
 * Lists pairs of entries that may be the same person, a limited number at a time, with the pairs
 * already told apart below them. For each pair keptFirst settles the order, and that order then
 * runs through the two Side cells and the PairActions buttons. Merging only opens a question by
 * way of the page, while telling apart goes straight to the register.
 */
import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { List } from '#renderer/kit/list/List.tsx'
import { ListMore } from '#renderer/kit/list/ListMore.tsx'
import type { DuplicatePair } from '#renderer/model/people/duplicatePairs.ts'
import type { RegisterEntry } from '#renderer/model/people/registerEntry.ts'
import { entryText } from '#renderer/model/people/shownPerson.ts'
import { rolesOn } from '#renderer/records/people/heldOnDay.ts'
import { mayAnswer, mayMerge } from '#renderer/records/people/personRights.ts'
import { addressText, rolesText, SIGN_LABEL } from '#renderer/records/people/personWords.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { standingAlone } from '#shared/words/labelForms.ts'

import { usePeoplePage } from '../peoplePage.ts'
import { Answered } from './Answered.tsx'
import { keptFirst } from './keptFirst.ts'
import type { Reviewable } from './useReviewable.ts'

/** Names that a machine numbered make many thousand pairs. */
const SHOWN_AT_ONCE = 100

/** The pairs that may be one person, to be merged or told apart. */
export function DuplicatesReview({ offered, answered }: Reviewable) {
  const { t, language } = useStrings()
  const { people: register } = useParts()
  // Grows by the same step on each request: of 250 pairs the list shows 100, then 200, then all
  // 250, at which point the button for more is gone.
  const [limit, setLimit] = useState(SHOWN_AT_ONCE)
  const shown = offered.slice(0, limit)
  const rowOf = ({ keep, drop, sign }: DuplicatePair) => {
    // The order returned here counts from now on, not the pair's own keep and drop; the cells and
    // the buttons must share it, or the merge would be asked the other way round from what the row
    // shows.
    const [kept, dropped] = keptFirst(keep, drop, register)
    return {
      id: `${kept.id}|${dropped.id}`,
      text: standingAlone(t(SIGN_LABEL[sign]), language),
      cells: {
        one: <Side person={kept} />,
        other: <Side person={dropped} />,
        do: <PairActions kept={kept} dropped={dropped} />,
      },
    }
  }
  return (
    <section aria-label={t('people.duplicates')} className="people-review">
      {offered.length > 0 && (
        <>
          <p>{t('people.reviewLead')}</p>
          <List
            label={t('people.duplicates')}
            wrap
            itemLabel={t('people.reviewWhy')}
            columns={[
              { id: 'one', label: t('people.reviewOne') },
              { id: 'other', label: t('people.reviewOther') },
              { id: 'do', label: t('people.reviewDo'), width: '17rem' },
            ]}
            groups={[{ id: '', label: '', rows: shown.map(rowOf) }]}
            more={
              shown.length < offered.length && (
                <ListMore said={t('people.reviewShown', { shown: shown.length, total: offered.length })}>
                  <Button size="small" onClick={() => setLimit(limit + SHOWN_AT_ONCE)}>
                    {t('people.reviewMore')}
                  </Button>
                </ListMore>
              )
            }
          />
        </>
      )}
      {answered.length > 0 && <Answered answered={answered} />}
    </section>
  )
}

/**
 * One entry of a pair, with what helps to tell it from the other: its marks, its roles on the
 * page's day and its address.
 */
function Side({ person }: { readonly person: RegisterEntry }) {
  const { t } = useStrings()
  const { people: register } = useParts()
  const { day } = usePeoplePage()
  const { id, kind } = person
  const { assignmentsOf, linked } = register
  // A mark that does not apply yields false and is filtered out. The account mark needs a definite
  // true, so a register that cannot say whether an entry is linked shows none.
  const marks = [
    kind === 'external' && t('people.kindExternal'),
    linked?.(id) === true && t('people.account'),
  ].filter(Boolean)
  // The line of roles is left out where the register has no assignments to offer, which is not the
  // same as somebody holding none.
  return (
    <div className="people-review__side">
      <span>
        <strong>{entryText(person, t)}</strong>
        {marks.length > 0 && <small> · {marks.join(' · ')}</small>}
      </span>
      {assignmentsOf && <small>{rolesText(rolesOn(assignmentsOf(id), day), t)}</small>}
      <small>{addressText(person, register, t)}</small>
    </div>
  )
}

interface PairActionsProps {
  readonly kept: RegisterEntry
  readonly dropped: RegisterEntry
}

/**
 * Each button has its own right, checked for this very pair, so a row may show both, one or
 * neither.
 */
function PairActions({ kept, dropped }: PairActionsProps) {
  const { t } = useStrings()
  const { people: register } = useParts()
  const { ask, saying } = usePeoplePage()
  const words = { one: entryText(kept, t), other: entryText(dropped, t) }
  // Acts without a further question, as the answer can be taken back from the list of answered
  // pairs.
  const tellApart = () =>
    void saying.run(register.answerDistinct(kept.id, dropped.id), () => t('people.notSameDone', words))
  return (
    <span className="people-review__do" data-guide="people.duplicatePair">
      {mayMerge(register, kept.id, dropped.id) && (
        <Button
          size="small"
          aria-label={t('people.mergePair', words)}
          onClick={() => ask({ kind: 'merge', one: kept, other: dropped })}
        >
          {t('people.mergeAsk')}
        </Button>
      )}
      {mayAnswer(register, kept.id, dropped.id) && (
        <Button size="small" variant="quiet" aria-label={t('people.notSamePair', words)} onClick={tellApart}>
          {t('people.notSame')}
        </Button>
      )}
    </span>
  )
}
