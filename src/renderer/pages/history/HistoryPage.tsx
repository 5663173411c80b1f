import './history.css'
import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { Select } from '#renderer/kit/fields/Select.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { List } from '#renderer/kit/list/List.tsx'
import { PageDialog } from '#renderer/kit/pages/PageDialog.tsx'
import { PageHead } from '#renderer/kit/pages/PageHead.tsx'
import { PageState } from '#renderer/kit/pages/PageState.tsx'
import { subjectFrom, subjectValue } from '#renderer/model/history/subjectPlace.ts'
import { useScopeNames } from '#renderer/records/scopeFields/useScopeNames.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { entriesByDay, entryKey } from './entryWords.ts'
import { SnapshotPreview } from './SnapshotPreview.tsx'
import { subjectOptions } from './subjects.ts'
import { useEntryList } from './useEntryList.ts'
import { type ScopeNow, useScopeNow } from './useScopeNow.ts'

/** The earlier states of a scope, and the ways back to them. */
export function HistoryPage() {
  const { t } = useStrings()
  const { moves } = useParts()
  const now = useScopeNow()
  return (
    <PageDialog aria-label={t('history.title')} onClose={moves.close}>
      {now ? <Past key={now.path} now={now} /> : <PageState state="loading" />}
    </PageDialog>
  )
}

function Past({ now }: { readonly now: ScopeNow }) {
  const { t, language } = useStrings()
  const { commands } = useParts()
  const list = useEntryList(now.path)
  const [chosenKey, choose] = useState<string>()
  const { entries, subject, places } = list
  const chosen = entries?.find((entry) => entryKey(entry) === chosenKey)
  const nameOfScope = useScopeNames()
  const narrow = (value: string) => {
    choose(undefined)
    list.narrow(subjectFrom(value))
  }

  return (
    <div className="past">
      <PageHead
        title={t('history.title')}
        actions={
          <>
            <Select
              aria-label={t('history.subject')}
              value={subjectValue(subject)}
              options={subjectOptions(now.model, subject, t)}
              onChange={narrow}
            />
            {now.writable && (
              <Button variant="primary" onClick={() => commands.bus.send({ type: 'snapshot' })}>
                {t('history.snapshot')}
              </Button>
            )}
          </>
        }
      />
      {places.length > 1 && (
        <p className="past__note">
          {t('history.everywhere', { scopes: places.map(nameOfScope).join(' · ') })}{' '}
          {t('history.restorePerScope')}
        </p>
      )}
      {entries ? (
        <List
          label={t('history.title')}
          groups={entriesByDay(entries, language, t)}
          selectedId={chosenKey}
          onOpen={choose}
          empty={<PageState state="empty" title={t(subject ? 'history.noneFor' : 'history.none')} />}
        />
      ) : (
        <PageState state="loading" />
      )}
      {entries && chosen && (
        <SnapshotPreview
          now={now}
          entries={entries}
          entry={chosen}
          subject={subject}
          onChoose={choose}
          onLabelled={list.readAgain}
        />
      )}
    </div>
  )
}
