/*
 * Shows what matching a list against the register came to: a tally, a notice where nothing would
 * be added, and a table with one line for each row. The caller owns the ticks and the refusals;
 * MatchedRows looks both up by row key and hands each MatchedRow just its own. A row shows its
 * refusal where it has one, and otherwise asks resultText for words about its match. Only flagged
 * rows carry a checkbox, and a change to it goes back to the caller as the row key.
 */
import '#renderer/kit/list/table.css'
import '#renderer/kit/fields/tick.css'
import { memo } from 'react'

import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { RowMatch } from '#renderer/model/people/peopleCsv.ts'
import { entryText } from '#renderer/model/people/shownPerson.ts'
import { SIGN_LABEL, tellsApart } from '#renderer/records/people/personWords.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import type { PeopleRegister } from '#renderer/shell/people/usePeopleRegister.ts'
import type { Translate } from '#shared/words/interpolate.ts'

interface MatchedRowsProps {
  readonly matches: readonly RowMatch[]
  /** The keys of rows to be added though they may be somebody already there. */
  readonly ticked: ReadonlySet<string>
  /** Ticks a row, or takes its tick away: always the same function. */
  readonly onTick: (key: string) => void
  /**
   * Reasons by row key; one that is found here takes the place of the match result in the table.
   */
  readonly refused: ReadonlyMap<string, string>
  readonly addsAny: boolean
}

/** What will become of each row; drawn again only once the text above stands still. */
export const MatchedRows = memo(function MatchedRows({
  matches,
  ticked,
  onTick,
  refused,
  addsAny,
}: MatchedRowsProps) {
  const { t } = useStrings()
  // Invalid rows enter no count, so the three numbers can sum to less than the table's length: two
  // new, one flagged and one invalid row give 2, 1 and 0 over four lines.
  const count = (as: RowMatch['as']) => matches.filter((match) => match.as === as).length
  return (
    <>
      <p role="status" className="people-csv__tally">
        {t('people.csvTally', { fresh: count('new'), decide: count('flagged'), there: count('matched') })}
      </p>
      {!addsAny && <FieldText>{t('people.csvNothing')}</FieldText>}
      <table className="kit-table people-csv">
        <thead>
          <tr>
            <th scope="col">{t('people.csvColLine')}</th>
            <th scope="col">{t('people.csvColRow')}</th>
            <th scope="col">{t('people.csvColResult')}</th>
            <th scope="col">{t('people.csvAddAnyway')}</th>
          </tr>
        </thead>
        <tbody>
          {matches.map((match) => (
            <MatchedRow
              key={match.row.key}
              match={match}
              refused={refused.get(match.row.key)}
              isTicked={ticked.has(match.row.key)}
              onTick={onTick}
            />
          ))}
        </tbody>
      </table>
    </>
  )
})

interface MatchedRowProps extends Pick<MatchedRowsProps, 'onTick'> {
  readonly match: RowMatch
  /** Why it was not added. */
  readonly refused: string | undefined
  /**
   * Handed down as a boolean and not as the whole set, since a new set would defeat memo on every
   * row.
   */
  readonly isTicked: boolean
}

/** Of a thousand rows one changes at a time. */
const MatchedRow = memo(function MatchedRow({ match, refused, isTicked, onTick }: MatchedRowProps) {
  const { t } = useStrings()
  const { people: register } = useParts()
  const { key, line, name, email } = match.row
  return (
    <tr>
      <td className="kit-num">{line}</td>
      <td>{[name, email].filter(Boolean).join(' · ')}</td>
      <td data-bad={refused !== undefined || match.as === 'invalid' || undefined}>
        {refused ?? resultText(match, register, t)}
      </td>
      <td>
        {match.as === 'flagged' && (
          <input
            type="checkbox"
            className="kit-tick"
            aria-label={`${t('people.csvAddAnyway')}: ${name}`}
            checked={isTicked}
            onChange={() => onTick(key)}
          />
        )}
      </td>
    </tr>
  )
})

/**
 * Has no default branch: with string as the return type, the type checker objects when a further
 * kind of match gets no case here.
 */
function resultText(match: RowMatch, register: PeopleRegister, t: Translate): string {
  switch (match.as) {
    case 'new':
      return t('people.csvNew')
    case 'matched':
      return t('people.csvMatched', { name: entryText(match.person, t) })
    case 'invalid':
      return t(match.why === 'noName' ? 'people.csvNoName' : 'people.csvBadEmail')
    case 'flagged': {
      // Candidates are parted by semicolons because the text of each already has a comma before
      // its sign.
      const names = match.candidates.map(
        ({ person, sign }) =>
          `${entryText(person, t)} (${tellsApart(person, register, t)}), ${t(SIGN_LABEL[sign])}`,
      )
      return t('people.csvFlagged', { names: names.join('; ') })
    }
  }
}
