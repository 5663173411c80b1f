import { IconButton } from '#renderer/kit/buttons/IconButton.tsx'
import { PencilIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { MoreMenu } from '#renderer/kit/surfaces/MoreMenu.tsx'

import type { OperatingItem } from '../operatingModel.ts'
import { useOperating } from '../operatingParts.ts'

/** What can be done with a record as a whole. */
export function ReaderMore({ item }: { readonly item: OperatingItem }) {
  const { t } = useStrings()
  const { askName, askRemove, readOnly } = useOperating()
  if (readOnly) return null
  return (
    <>
      <IconButton size="small" label={t('operating.editTip')} onClick={() => askName(item.item.id)}>
        <PencilIcon size={14} />
      </IconButton>
      <MoreMenu
        size="small"
        label={t('operating.more')}
        items={[{ label: t('operating.deleteFromModel'), final: true, onSelect: () => askRemove(item) }]}
      />
    </>
  )
}
