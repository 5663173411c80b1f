import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { List } from '#renderer/kit/list/List.tsx'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import type { KeptMark } from '#renderer/model/findings/checkMarks.ts'
import type { CheckRow } from '#renderer/model/findings/checksByCategory.ts'
import { reasonSaid } from '#renderer/records/findings/AcceptedFindings.tsx'
import { useCheckMarking } from '#renderer/records/findings/useCheckMarking.ts'
import { useScopeNames } from '#renderer/records/scopeFields/useScopeNames.ts'
import { useChoose } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { subjectWord } from './checkWords.ts'

/** What was accepted as intended, with its day and reason, to be taken back. */
export function AcceptedList({ row }: { readonly row: CheckRow }) {
  const { t, language } = useStrings()
  const { services, tree } = useParts()
  const choose = useChoose()
  const marking = useCheckMarking()
  const [opened, open] = useState<string>()
  const [ticked, tick] = useState<ReadonlySet<string>>(new Set())

  const nameOfScope = useScopeNames()
  const { marked } = row
  if (marked.length === 0) return <p className="checks__quiet">{t('checks.noneAccepted')}</p>

  const mayTakeBack = ({ scope }: KeptMark) => marking.mayChange(scope)
  const checked = marked.filter(({ item }) => ticked.has(item.id))

  async function takeBack(kept: readonly KeptMark[]) {
    choose({ id: row.key })
    const marks = await marking.takeBackAll(kept.map(({ scope, mark }) => ({ scope, mark })))
    if (marks.length === 0) return
    tick(new Set())
    services.toasts.notify(t('checks.takenBack', { count: marks.length }), 'success', {
      undo: { onPress: () => void marking.putBackAll(marks), shared: true },
    })
  }

  return (
    <List
      wrap
      label={t('checks.tabAccepted')}
      itemLabel={t(subjectWord(row, tree.index))}
      columns={[
        { id: 'reason', label: t('checks.colReason') },
        { id: 'on', label: t('checks.colMarked'), width: 'minmax(6rem, 8.75rem)' },
        { id: 'master', label: t('checks.colMaster') },
        { id: 'back', label: '', width: 'max-content' },
      ]}
      selectedId={opened}
      onOpen={(id) => open(id === opened ? undefined : id)}
      {...(marked.some(mayTakeBack) && {
        checked: new Set(checked.map(({ item }) => item.id)),
        onCheckedChange: tick,
      })}
      bulkActions={<Button onClick={() => void takeBack(checked)}>{t('check.mark.takeBack')}</Button>}
      groups={[
        {
          id: '',
          label: '',
          rows: marked.map((kept) => {
            const { item, mark } = kept
            return {
              id: item.id,
              text: item.subject ?? item.text,
              cells: {
                reason: reasonSaid(mark.reason, t),
                on: formatDay(mark.on, language),
                master: nameOfScope(item.scope),
                back: mayTakeBack(kept) && (
                  <Button
                    size="small"
                    variant="quiet"
                    data-guide="findings.takeBack"
                    onClick={() => void takeBack([kept])}
                  >
                    {t('check.mark.takeBack')}
                  </Button>
                ),
              },
              actions: item.text,
            }
          }),
        },
      ]}
    />
  )
}
