import type { ReactNode } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { PANEL_HELP } from '#renderer/kit/guide/helpTopics.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Panel } from '#renderer/kit/panels/Panel.tsx'
import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'
import { MoreMenu } from '#renderer/kit/surfaces/MoreMenu.tsx'

import { cardAt } from '../cards.ts'
import { useDoors } from '../doors.ts'
import { useLandscape } from '../landscapeParts.ts'

interface LandscapeReaderProps {
  readonly kind: string
  readonly name: string
  readonly status?: string | undefined
  /** The card that it is about; absent while none is picked. */
  readonly card?: string
  readonly actions?: ReactNode
  readonly more?: readonly MenuEntry[]
  /** Said below where there is nothing to take back. */
  readonly foot?: string | undefined
  readonly children: ReactNode
}

/** Tells of one card of a landscape, or of all of it. */
export function LandscapeReader(reader: LandscapeReaderProps) {
  const { t } = useStrings()
  const { foldReader, readerFolded, writing } = useLandscape()
  const { kind, name, status, card, actions, more = [], foot, children } = reader
  const undo = writing.undo
  const entries = [...more, ...useEntries(card)]
  return (
    <Panel
      kind={kind}
      name={name}
      facts={status}
      helpAt={PANEL_HELP.technology}
      collapsed={readerFolded}
      onCollapse={foldReader}
      dataGuide={card === undefined ? undefined : 'landscape.inspector'}
      undo={undo}
      help={undo && card !== undefined ? undefined : foot}
      actions={
        <>
          {actions}
          {card !== undefined && <RecordLink card={card} />}
          {entries.length > 0 && <MoreMenu size="small" label={t('landscape.more')} items={entries} />}
        </>
      }
    >
      {children}
    </Panel>
  )
}

/** To the inspector of what is kept here, or to the scope that keeps it. */
function RecordLink({ card }: { readonly card: string }) {
  const { t } = useStrings()
  const { isHeld, onSelect, showRecord } = useLandscape()
  const { elsewhere } = useDoors()
  const { kind, id } = cardAt(card)
  function raise() {
    onSelect(id)
    showRecord(true)
  }
  const open = isHeld(id) ? raise : kind === 'application' ? elsewhere(id) : undefined
  if (kind === 'group' || !open) return null
  return (
    <Button size="small" variant="quiet" onClick={open}>
      {t('landscape.record')} ›
    </Button>
  )
}

function useEntries(card = ''): readonly MenuEntry[] {
  const { t } = useStrings()
  const { isHeld, onDelete } = useLandscape()
  const report = useDoors().report(card)
  const { kind, id } = cardAt(card)
  const mayDelete = onDelete !== undefined && kind !== 'group' && isHeld(id)
  return [
    ...(report ? [{ label: t('landscape.ifItWent'), onSelect: report }] : []),
    ...(mayDelete
      ? [{ label: t('landscape.deleteFromModel'), final: true, onSelect: () => onDelete(id) }]
      : []),
  ]
}
