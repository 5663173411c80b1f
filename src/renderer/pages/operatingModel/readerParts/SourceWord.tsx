import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PropertyRow } from '#renderer/kit/propertyRows/PropertyRow.tsx'
import type { MadeFromLibrary } from '#renderer/model/kinds/libraryOrigin.ts'

/** Where a record came from: a library, or the organisation itself. */
export function SourceWord({ basedOn }: { readonly basedOn: MadeFromLibrary | undefined }) {
  const { t } = useStrings()
  return (
    <PropertyRow
      label={t('operating.source')}
      value={
        basedOn
          ? t('operating.basedOn', { library: basedOn.library, entry: basedOn.entry })
          : t('operating.ownItem')
      }
    />
  )
}
