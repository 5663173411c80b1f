import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { didYouMean } from '#renderer/kit/list/listView.ts'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import { possibleDuplicates } from '#renderer/model/people/duplicateFinder.ts'
import { entriesOf, type RegisterEntry } from '#renderer/model/people/registerEntry.ts'
import { entryText } from '#renderer/model/people/shownPerson.ts'
import { mayDo } from '#renderer/records/people/personRights.ts'
import { tellsApart } from '#renderer/records/people/personWords.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { usePeoplePage } from './peoplePage.ts'

const MOST_NEAR = 5

/** In place of a list that found nobody: who was probably meant, and the way to add them. */
export function NobodyMatches({ typed }: { readonly typed: string }) {
  const { t } = useStrings()
  const { people: register } = useParts()
  const { ask, open } = usePeoplePage()
  const near = nearTo(typed, entriesOf(register.people ?? []))
  return (
    <div className="people__none">
      <p role="status">
        {typed === '' ? t('people.noneFiltered') : t('people.searchEmpty', { query: typed })}{' '}
        {near.length > 0 && t('people.didYouMean')}
      </p>
      {near.length > 0 && (
        <ul>
          {near.map((person) => (
            <li key={person.id}>
              <PanelLink onPress={() => open(person.id)}>{entryText(person, t)}</PanelLink> ·{' '}
              {tellsApart(person, register, t)}
            </li>
          ))}
        </ul>
      )}
      {typed !== '' && mayDo(register, 'add') && (
        <Button onClick={() => ask({ kind: 'add', name: typed })}>
          {t('people.addTyped', { name: typed })}
        </Button>
      )}
    </div>
  )
}

function nearTo(typed: string, people: readonly RegisterEntry[]): readonly RegisterEntry[] {
  const meant = didYouMean(
    typed,
    people.map(({ name = '' }) => name),
  )
  const near = [
    ...possibleDuplicates({ name: typed }, people).map(({ person }) => person),
    ...people.filter(({ name = '' }) => meant !== null && name.split(/\s+/).includes(meant)),
  ]
  return [...new Set(near)].slice(0, MOST_NEAR)
}
