import { IconButton } from '#renderer/kit/buttons/IconButton.tsx'
import { PencilIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { MoreMenu } from '#renderer/kit/surfaces/MoreMenu.tsx'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import type { OperatingItem } from '../operatingModel.ts'
import { useOperating } from '../operatingParts.ts'

/** What can be done with a record as a whole. */
export function ReaderMore({ item }: { readonly item: OperatingItem }) {
  const { t } = useStrings()
  const { moves } = useParts()
  const { askName, askRemove, readOnly } = useOperating()
  const history = { label: t('common.history'), onSelect: () => moves.go({ page: 'history' }) }
  const remove = { label: t('operating.deleteFromModel'), final: true, onSelect: () => askRemove(item) }
  return (
    <>
      {!readOnly && (
        <IconButton size="small" label={t('operating.editTip')} onClick={() => askName(item.item.id)}>
          <PencilIcon size={14} />
        </IconButton>
      )}
      <MoreMenu size="small" label={t('operating.more')} items={readOnly ? [history] : [history, remove]} />
    </>
  )
}
