import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import { RowSet } from '#renderer/kit/propertyRows/RowSet.tsx'
import { shortDescription } from '#renderer/model/documents/shortDescription.ts'
import { DescriptionPress } from '#renderer/records/documents/DescriptionPress.tsx'

import { AboutSections } from './AboutSections.tsx'
import { aspectCount, aspectRows, DerivedPlatform } from './aspectRows.tsx'
import { insideRows } from './insideRows.tsx'
import { runsOnRows } from './leverageRows.tsx'
import { plansRow, recordRows } from './ownFieldRows.tsx'
import { propertiesRows } from './propertyRows.tsx'
import type { RowsContext } from './rowsContext.ts'

interface ElementRowsProps {
  readonly ctx: RowsContext
  /** Hears the help of the row that is edited. */
  readonly onHelp: (help: string | undefined) => void
}

/** All that is said of an element beside a board. */
export function ElementRows({ ctx, onHelp }: ElementRowsProps) {
  const { t, field, surface, props } = ctx
  const { element, readOnly } = field
  const { records, onOpenViewSettings } = props
  const set = { surface, readOnly, onHelp }
  const plans = plansRow(ctx)
  return (
    <>
      <RowSet {...set} rows={propertiesRows(ctx)} after={<DescriptionBlock ctx={ctx} />} />
      <RowSet {...set} title={t('field.runsOn')} rows={runsOnRows(ctx)} />
      <RowSet
        {...set}
        title={t('record.title')}
        rows={plans ? [plans, ...recordRows(ctx)] : recordRows(ctx)}
      />
      {element.kind === 'application' && (
        <RowSet
          {...set}
          title={t('section.operationalAspects')}
          aside={
            <>
              {aspectCount(element, props, t)}
              {!readOnly && onOpenViewSettings && (
                <>
                  {' · '}
                  <PanelLink onPress={onOpenViewSettings}>{t('inspector.columns')}</PanelLink>
                </>
              )}
            </>
          }
          rows={aspectRows(ctx)}
          after={<DerivedPlatform ctx={ctx} />}
        />
      )}
      <RowSet {...set} title={t('inspector.insideIt')} rows={insideRows(ctx)} />
      {records && <AboutSections records={records.about(element.id)} onOpen={records.onOpen} />}
    </>
  )
}

/** Words that only the scope that defines the element writes are those of that scope. */
function DescriptionBlock({ ctx: { t, field, props } }: { readonly ctx: RowsContext }) {
  const { element, readOnly } = field
  const { onOpenDocumentation, owned } = props
  const isOwned = field.owned('description')
  const text = (isOwned ? owned?.description : element.description) ?? ''
  return (
    <DescriptionPress
      text={text}
      summary={shortDescription(text)}
      locked={readOnly || isOwned}
      onChange={(written) => field.typed('description', { description: written || undefined })}
      onOpenPage={onOpenDocumentation && (() => onOpenDocumentation(element.id))}
      openPageLabel={t(text ? 'inspector.openPage' : 'field.openDocumentation')}
    />
  )
}
