import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PropertyRow } from '#renderer/kit/propertyRows/PropertyRow.tsx'
import type { MadeFromLibrary } from '#renderer/model/kinds/libraryOrigin.ts'

import { libraryById, termIn } from '../libraries/libraryLookups.ts'

/** Where a record came from: a library, or the organisation itself. */
export function SourceWord({ basedOn }: { readonly basedOn: MadeFromLibrary | undefined }) {
  const { t } = useStrings()
  const library = basedOn && libraryById(basedOn.library)
  return (
    <PropertyRow
      label={t('operating.source')}
      value={
        basedOn
          ? t('operating.basedOn', {
              library: library?.name ?? basedOn.library,
              entry: (library && termIn(library, basedOn)) ?? basedOn.entry,
            })
          : t('operating.ownItem')
      }
    />
  )
}
