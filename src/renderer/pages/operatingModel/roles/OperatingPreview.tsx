import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelName } from '#renderer/kit/panels/PanelName.tsx'
import { Preview } from '#renderer/kit/recordPage/Preview.tsx'

import type { OperatingItem } from '../operatingModel.ts'
import { useOperating } from '../operatingParts.ts'
import { ReaderFoot } from '../readerParts/ReaderFoot.tsx'
import { ReaderMore } from '../readerParts/ReaderMore.tsx'
import { useItemName } from '../readerParts/useItemName.ts'
import { RoleReader } from '../readers/RoleReader.tsx'

interface OperatingPreviewProps {
  readonly item: OperatingItem & { readonly kind: 'role' }
  /** The rows of the list, as it has them. */
  readonly ids: readonly string[]
}

/** Reads a role over the list of them. */
export function OperatingPreview({ item, ids }: OperatingPreviewProps) {
  const { t } = useStrings()
  const { select } = useOperating()
  const name = useItemName(item)
  return (
    <Preview
      ids={ids}
      currentId={item.item.id}
      onSelect={select}
      kind={t('operating.role')}
      title={<PanelName unheaded {...name} />}
      listWord={t('operating.rolesWord')}
      actions={<ReaderMore item={item} />}
      foot={<ReaderFoot />}
      dataGuide="operating.rolePreview"
    >
      <div className="operating-preview">
        <RoleReader key={item.item.id} role={item.item} />
      </div>
    </Preview>
  )
}
