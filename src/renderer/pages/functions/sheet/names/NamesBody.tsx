import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { SheetArea } from '#renderer/model/sheets/readSheet.ts'

import { ADD_MARK } from '../../poster/posterMarks.ts'
import { AreaAdds } from '../../start/AreaAdds.tsx'
import { EmptySheet } from '../../start/EmptySheet.tsx'
import { useSheetParts } from '../sheetParts.ts'
import { AreaBlock } from './AreaBlock.tsx'
import { onRowKeys } from './rowKeys.ts'
import { UnmappedBand } from './UnmappedBand.tsx'

/** The areas of a sheet as names, in as many columns as there is room for. */
export function NamesBody() {
  const { t } = useStrings()
  const { author, claims, laidOut, ownerOf, selection } = useSheetParts()
  const { areas, journey } = laidOut
  const own = areas.filter(({ element }) => !ownerOf(element.id))
  const elsewhere = areas.filter(({ element }) => ownerOf(element.id))
  const addJourney = () =>
    author?.made(author.addJourney({ journey: t('sheet.nameJourney'), phase: t('sheet.nameFirstPhase') }))
  return (
    <div
      className="sheet-body"
      onKeyDown={(press) =>
        onRowKeys(press, {
          selectedId: selection.selectedId,
          onFold: selection.toggleFold,
          // The name of an area from above is changed where that is defined.
          onName: author && ((id) => !ownerOf(id) && selection.name(id)),
        })
      }
    >
      {author && !journey && areas.length > 0 && (
        <div className="sheet-adds" {...{ [ADD_MARK]: '' }}>
          <Button variant="quiet" size="small" onClick={addJourney}>
            {t('sheet.newJourney')}
          </Button>
        </div>
      )}
      {areas.length === 0 && <EmptySheet author={author} claims={author && claims} />}
      <Areas areas={own} />
      {elsewhere.length > 0 && <h2 className="sheet-heading">{t('sheet.takenUpSection')}</h2>}
      <Areas areas={elsewhere} />
      {author && areas.length > 0 && <AreaAdds author={author} claims={claims} />}
      <UnmappedBand />
    </div>
  )
}

function Areas({ areas }: { readonly areas: readonly SheetArea[] }) {
  if (areas.length === 0) return null
  return (
    <div className="sheet-areas">
      {areas.map((area) => (
        <AreaBlock key={area.element.id} area={area} />
      ))}
    </div>
  )
}
