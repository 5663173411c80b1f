import '../readers.css'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import { MoreMenu } from '#renderer/kit/surfaces/MoreMenu.tsx'

import { useReader } from '../readerContext.ts'

export interface RecordLink {
  /** That of the linked record. */
  readonly key: string
  readonly label: string
  /** How strong the link is, or how the record stands. */
  readonly note?: string | undefined
  /** In place of selecting the record. */
  readonly onOpen?: (() => void) | undefined
  /** Takes the link out; `says` tells between which records it is. */
  readonly remove?: { readonly says: string; readonly onRemove: () => void } | undefined
}

interface LinkListProps {
  readonly links: readonly RecordLink[]
  /** Said where there are none. */
  readonly none: string
}

/** The records that a record is linked to. */
export function LinkList({ links, none }: LinkListProps) {
  const { t, openKey } = useReader()
  if (links.length === 0) return <span className="obs-muted">{none}</span>
  return (
    <ul className="obs-linked">
      {links.map(({ key, label, note, onOpen, remove }) => (
        <li key={key}>
          <span>
            <PanelLink onPress={onOpen ?? (() => openKey(key))}>{label}</PanelLink>{' '}
            {note && <small>{note}</small>}
          </span>
          {remove && (
            <MoreMenu
              size="small"
              label={remove.says}
              items={[
                {
                  label: t('observation.unlink'),
                  hint: remove.says,
                  onSelect: remove.onRemove,
                  'data-testid': 'link-unlink',
                },
              ]}
            />
          )}
        </li>
      ))}
    </ul>
  )
}
