import { type ReactNode } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { ColumnSeam } from '#renderer/kit/panels/ColumnSeam.tsx'
import { useSeamWidth } from '#renderer/shell/preferences/useSeamWidth.ts'

import { useOperating } from '../operatingParts.ts'
import { OperatingPanel } from './OperatingPanel.tsx'

/** In pixels. */
const WIDTH = { min: 260, default: 360, max: 720 }

interface BesideReaderProps {
  /** The group of responsibilities that is looked at. */
  readonly part?: string | undefined
  /** Stands before what the tab shows. */
  readonly before?: ReactNode
  /** Stands beside while no record is read. */
  readonly instead?: ((width: number) => ReactNode) | undefined
  readonly children: ReactNode
}

/** What a tab shows, with the record that is picked in it beside. */
export function BesideReader({ part, before, instead, children }: BesideReaderProps) {
  const { t } = useStrings()
  const { picked } = useOperating()
  const [width, setWidth] = useSeamWidth('operating.aside', WIDTH.default)
  const beside = picked ? (
    <OperatingPanel key={picked.item.id} item={picked} part={part} width={width} />
  ) : (
    instead?.(width)
  )
  return (
    <div className="operating-body">
      {before}
      <div className="operating-main">{children}</div>
      {beside && (
        <>
          <ColumnSeam
            region="after"
            label={t('common.resizeColumn')}
            width={width}
            limits={WIDTH}
            onWidth={setWidth}
          />
          {beside}
        </>
      )}
    </div>
  )
}
