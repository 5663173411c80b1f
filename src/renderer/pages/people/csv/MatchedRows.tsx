import '#renderer/kit/list/table.css'
import '#renderer/kit/list/tick.css'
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
  readonly onTicked: (ticked: ReadonlySet<string>) => void
  readonly refused: ReadonlyMap<string, string>
  readonly addsAny: boolean
}

/** What will become of each row. */
export function MatchedRows({ matches, ticked, onTicked, refused, addsAny }: MatchedRowsProps) {
  const { t } = useStrings()
  const { people: register } = useParts()
  const count = (as: RowMatch['as']) => matches.filter((match) => match.as === as).length
  const tick = (key: string) => {
    const next = new Set(ticked)
    if (!next.delete(key)) next.add(key)
    onTicked(next)
  }
  return (
    <>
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
          {matches.map((match) => {
            const { key, line, name, email } = match.row
            const reason = refused.get(key)
            const isBad = reason !== undefined || match.as === 'invalid'
            return (
              <tr key={key}>
                <td className="kit-num">{line}</td>
                <td>{[name, email].filter(Boolean).join(' · ')}</td>
                <td data-bad={isBad || undefined}>{reason ?? resultText(match, register, t)}</td>
                <td>
                  {match.as === 'flagged' && (
                    <input
                      type="checkbox"
                      className="kit-tick"
                      aria-label={`${t('people.csvAddAnyway')}: ${name}`}
                      checked={ticked.has(key)}
                      onChange={() => tick(key)}
                    />
                  )}
                </td>
              </tr>
            )
          })}
        </tbody>
      </table>
      <p role="status">
        {t('people.csvTally', { fresh: count('new'), decide: count('flagged'), there: count('matched') })}
      </p>
      {!addsAny && <FieldText>{t('people.csvNothing')}</FieldText>}
    </>
  )
}

function resultText(match: RowMatch, register: PeopleRegister, t: Translate): string {
  switch (match.as) {
    case 'new':
      return t('people.csvNew')
    case 'matched':
      return t('people.csvMatched', { name: entryText(match.person, t) })
    case 'invalid':
      return t(match.why === 'noName' ? 'people.csvNoName' : 'people.csvBadEmail')
    case 'flagged': {
      const names = match.candidates.map(
        ({ person, sign }) =>
          `${entryText(person, t)} (${tellsApart(person, register, t)}), ${t(SIGN_LABEL[sign])}`,
      )
      return t('people.csvFlagged', { names: names.join('; ') })
    }
  }
}
