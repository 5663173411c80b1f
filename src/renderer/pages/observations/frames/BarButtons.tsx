/*
 * Sorts the steps that a `RecordView` holds in its bar into everyday buttons, the edit control and
 * a menu. Steps that were lifted into the view's next question are no longer in that bar, so they
 * get no place here. Copying the link comes last in the menu, which is therefore never empty.
 */
import { Button } from '#renderer/kit/buttons/Button.tsx'
import { RecordActions } from '#renderer/kit/recordPage/RecordActions.tsx'
import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'

import { toMenu } from '../lifecycle/recordAction.tsx'
import { useReader } from '../readers/readerContext.ts'
import type { HeldRecord } from '../readers/selectedRecord.ts'
import { otherSteps } from '../readers/solution/solutionSteps.ts'
import type { RecordView } from './recordView.ts'

/** Steps that people take again and again: each has a button, the others stand in the menu. */
const EVERYDAY = new Set(['experiment', 'restore', 'seen', 'verify'])

interface BarButtonsProps {
  readonly held: HeldRecord
  readonly view: RecordView
}

/** What can be done with a record, in whatever frame it is read. */
export function BarButtons({ held, view: { bar } }: BarButtonsProps) {
  const reader = useReader()
  const { t } = reader
  const edit = bar.find(({ key }) => key === 'edit')
  const verbs = bar.filter(({ key }) => EVERYDAY.has(key))
  // Whatever is neither `edit` nor a verb lands here, so a new kind of step shows up in the menu
  // until its key joins `EVERYDAY`.
  const others = bar.filter((action) => action !== edit && !verbs.includes(action))
  // Only a solution of the page's own scope brings further steps; one from a scope below adds
  // nothing to the menu.
  const steps = held.kind === 'solution' && held.scope === undefined ? otherSteps(held.record, reader) : []
  const more: readonly MenuEntry[] = [
    ...toMenu(others, steps),
    {
      label: t('common.copyLink'),
      hint: t('observation.tipCopyLink'),
      onSelect: () => reader.copyLink(held),
      'data-testid': 'reader-copy-link',
    },
  ]
  return (
    <RecordActions
      verbs={verbs.map(({ key, label, tip, refused, opensDialog, onClick, testId, guide }) => (
        <Button
          key={key}
          size="small"
          variant={key === 'restore' ? 'primary' : 'quiet'}
          title={tip}
          reason={refused}
          data-testid={testId}
          data-guide={guide}
          onClick={onClick}
        >
          {opensDialog ? `${label}…` : label}
        </Button>
      ))}
      edit={edit && { onPress: edit.onClick, tip: edit.tip }}
      more={more}
      moreLabel={t('observation.more')}
      moreTestId="reader-more"
    />
  )
}
