import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { DescriptionPress } from '#renderer/records/documents/DescriptionPress.tsx'

import { type DatedKind, editText } from '../edits/fieldEdits.ts'
import { useOperating } from '../operatingParts.ts'

interface PurposeTextProps {
  readonly kind: DatedKind
  readonly id: string
  readonly purpose: string | undefined
}

/** What a record is there for, written where it is read. */
export function PurposeText({ kind, id, purpose = '' }: PurposeTextProps) {
  const { t } = useStrings()
  const { readOnly, write } = useOperating()
  return (
    <DescriptionPress
      text={purpose}
      locked={readOnly}
      label={t('operating.purpose')}
      addLabel={t('operating.writeEmpty', { label: t('operating.purpose') })}
      onChange={(text) => write(editText(kind, id, 'purpose', text))}
    />
  )
}
