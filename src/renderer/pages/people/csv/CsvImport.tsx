import { useCallback, useState } from 'react'

import { WritingDialog } from '#renderer/kit/dialogs/WritingDialog.tsx'
import { useDraft } from '#renderer/kit/drafts/useDraft.ts'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import { toggled } from '#renderer/model/lists/toggled.ts'
import type { RowMatch } from '#renderer/model/people/peopleCsv.ts'
import type { RegisterEntry } from '#renderer/model/people/registerEntry.ts'
import { isRefused } from '#renderer/model/repositories/scopeWork.ts'
import { useFailureText } from '#renderer/records/people/useSaying.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useFilePicker } from '#renderer/shell/workingFiles/useFilePicker.tsx'
import { plural } from '#shared/words/translate.ts'

import { usePeoplePage } from '../peoplePage.ts'
import { MatchedRows } from './MatchedRows.tsx'
import { othersThan } from './othersThan.ts'
import { rowsLeft } from './rowsLeft.ts'
import { useRowMatches } from './useRowMatches.ts'

/** Brings people in from a list that the organisation has. Nothing is written before the person says so. */
export function CsvImport() {
  const { t } = useStrings()
  const { people: register } = useParts()
  const { ask, saying } = usePeoplePage()
  const failureText = useFailureText()
  const [text, setText] = useState('')
  const [unreadable, setUnreadable] = useState(false)
  const [ticked, setTicked] = useState<ReadonlySet<string>>(new Set())
  /** Why a row was not added, by its key. */
  const [refused, setRefused] = useState<ReadonlyMap<string, string>>(new Map())
  const [working, setWorking] = useState(false)
  // No other try is made of a list, so its words are needed until all of them have landed.
  useDraft(working)
  const { matches, isSettled } = useRowMatches(text, working)
  const close = () => ask(undefined)
  const tick = useCallback((key: string) => setTicked((before) => toggled(before, key)), [])

  const toAdd = matches.filter(({ row, as }) => as === 'new' || (as === 'flagged' && ticked.has(row.key)))
  const picker = useFilePicker({
    accept: '.csv,text/csv,text/plain',
    testId: 'people-csv',
    onPick: (file) =>
      void register.readText?.(file).then(take, (cause: unknown) => saying.say(failureText(cause), 'error')),
  })

  function take(given: string) {
    // Pictures and workbooks are full of this character, and no list of names has it.
    const isList = !given.includes('\0')
    setUnreadable(!isList)
    if (isList) setText(given)
  }

  async function bringIn() {
    if (toAdd.length === 0 || !isSettled) return
    saying.clear()
    setWorking(true)
    const added = new Map<RowMatch, RegisterEntry>()
    const failed = new Map<RowMatch, string>()
    const people = toAdd.map((match) => {
      const { name, email, kind } = match.row
      return {
        person: { name, ...(email && { email }), ...(kind && { kind }) },
        others: () => othersThan(match, added),
      }
    })
    await register.addAll(people, (at, answer) => {
      const match = toAdd[at]!
      if ('failed' in answer) failed.set(match, failureText(answer.failed))
      else if (isRefused(answer)) failed.set(match, t(answer.refused))
      else added.set(match, answer.person)
    })
    setWorking(false)

    const left = rowsLeft(text, matches, { added, failed, people: register.people ?? [] })
    const { wrong, undecided } = left
    const done = plural(t, { one: 'people.csvDoneOne', other: 'people.csvDoneOther' }, added.size)
    if (wrong + undecided === 0) {
      close()
      saying.say(done, 'success')
      return
    }
    take(left.text)
    setRefused(left.refused)
    const words = [
      done,
      wrong > 0 && plural(t, { one: 'people.csvLeftOne', other: 'people.csvLeftOther' }, wrong),
      undecided > 0 && plural(t, { one: 'people.csvDecideOne', other: 'people.csvDecideOther' }, undecided),
    ]
    saying.say(words.filter(Boolean).join(' '), wrong > 0 ? 'error' : 'success')
  }

  return (
    <WritingDialog
      size="l"
      title={t('people.csvTitle')}
      error={saying.said?.tone === 'error' ? saying.said.text : undefined}
      working={working}
      onClose={() => working || close()}
      onSubmit={() => void bringIn()}
      outcome={{
        label: plural(t, { one: 'people.csvImportOne', other: 'people.csvImportOther' }, toAdd.length),
        type: 'submit',
        working,
        disabled: toAdd.length === 0 || !isSettled,
      }}
    >
      <p>{t('people.csvLead')}</p>
      <TextField
        autoFocus
        rows={5}
        label={t('people.csvRows')}
        error={unreadable && <span role="alert">{t('people.csvUnreadable')}</span>}
        value={text}
        readOnly={working}
        onChange={take}
      />
      {register.readText && !working && (
        <div>
          <PanelLink onPress={picker.open}>{t('people.csvChoose')}</PanelLink>
          {picker.input}
        </div>
      )}
      {matches.length > 0 && (
        <MatchedRows
          matches={matches}
          ticked={ticked}
          onTick={tick}
          refused={refused}
          addsAny={toAdd.length > 0}
        />
      )}
    </WritingDialog>
  )
}
