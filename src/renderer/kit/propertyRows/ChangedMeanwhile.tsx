import { FieldText } from '../fields/FieldText.tsx'
import { useStrings } from '../language/useStrings.ts'

/** Tells whoever edits a value that others have changed it since. */
export function ChangedMeanwhile() {
  const { t } = useStrings()
  return (
    <div role="status">
      <FieldText>{t('kit.property.changedMeanwhile')}</FieldText>
    </div>
  )
}
