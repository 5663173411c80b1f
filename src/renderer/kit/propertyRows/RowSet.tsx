import { Fragment, type ReactNode, useState } from 'react'

import { useStrings } from '../language/useStrings.ts'
import { PanelSection } from '../panels/PanelSection.tsx'
import { addLabel, type InspectorRow, rowsShown, type Surface } from './inspectorRow.ts'
import { PropertyRows, type PropertyRowsProps } from './PropertyRows.tsx'

interface RowSetProps extends Pick<PropertyRowsProps, 'onHelp' | 'readOnly'> {
  rows: readonly InspectorRow[]
  surface: Surface
  title?: ReactNode
  /** Stands beside the title. */
  aside?: ReactNode
  /** Stands under the rows, also when there are none. */
  after?: ReactNode
}

/** A section of rows. Those left out for want of a value can be added. */
export function RowSet({ rows, surface, title, aside, readOnly = false, onHelp, after }: RowSetProps) {
  const { language } = useStrings()
  const [added, setAdded] = useState<ReadonlySet<string>>(new Set())
  const [opening, setOpening] = useState<string>()
  const { shown, held } = rowsShown(rows, surface, added)
  const offersMore = held.length > 0 && !readOnly
  if (shown.length === 0 && !offersMore && !after) return null

  const add = (key: string) => {
    setAdded(new Set([...added, key]))
    setOpening(key)
  }
  return (
    <PanelSection title={title} aside={aside}>
      <PropertyRows
        readOnly={readOnly}
        onHelp={onHelp}
        add={
          offersMore
            ? {
                label: addLabel(held, language),
                items: held.map(({ key, label }) => ({ label, onSelect: () => add(key) })),
              }
            : undefined
        }
      >
        {shown.map(({ key, node }) => (
          <Fragment key={key}>{node(key === opening)}</Fragment>
        ))}
      </PropertyRows>
      {/* Whoever is led to a field that is left out finds it all the same. */}
      {offersMore &&
        held.map(({ key }) => <span key={key} tabIndex={-1} data-field={key} onFocus={() => add(key)} />)}
      {after}
    </PanelSection>
  )
}
