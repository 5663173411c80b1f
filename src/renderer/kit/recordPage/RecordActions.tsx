/*
 * Lines up a record's own buttons, an edit button and a menu of further entries. Each part is
 * drawn only when it is given, and without any of them nothing is rendered, not even the wrapper.
 */
import './recordActions.css'
import type { ReactNode } from 'react'

import { Button } from '../buttons/Button.tsx'
import { PencilIcon } from '../icons/ActIcons.tsx'
import { useStrings } from '../language/useStrings.ts'
import type { MenuEntry } from '../surfaces/menuEntries.ts'
import { MoreMenu } from '../surfaces/MoreMenu.tsx'

interface EditAction {
  readonly onPress: () => void
  readonly tip?: string | undefined
  readonly guide?: string | undefined
}

export interface RecordActionsProps {
  verbs?: ReactNode
  edit?: EditAction | undefined
  more?: readonly MenuEntry[] | undefined
  moreLabel?: string | undefined
  moreGuide?: string | undefined
  moreTestId?: string | undefined
}

/** What can be done with a record, in its page's head and in its preview alike. */
export function RecordActions({
  verbs,
  edit,
  more = [],
  moreLabel,
  moreGuide,
  moreTestId,
}: RecordActionsProps) {
  // An empty menu counts as nothing to do, but verbs is only tested for being truthy: an element
  // that itself renders nothing still brings the wrapper with it.
  if (!verbs && !edit && more.length === 0) return null
  return (
    <span className="kit-record-actions">
      {verbs}
      {edit && <EditButton {...edit} />}
      {more.length > 0 && (
        <MoreMenu items={more} label={moreLabel} data-guide={moreGuide} data-testid={moreTestId} />
      )}
    </span>
  )
}

/**
 * The tip becomes the button's title; its visible text is the same for every record.
 */
function EditButton({ onPress, tip, guide }: EditAction) {
  const { t } = useStrings()
  return (
    <Button icon={<PencilIcon size={14} />} title={tip} data-guide={guide} onClick={onPress}>
      {t('kit.record.edit')}
    </Button>
  )
}
