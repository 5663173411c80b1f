import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { ColumnSeam } from '#renderer/kit/panels/ColumnSeam.tsx'

import { INSPECTOR_WIDTH } from './inspectorWidth.ts'

interface DetailsSeamProps {
  readonly width: number
  readonly onWidth: (width: number) => void
}

/** The edge by which the panel beside a sheet or a map is resized. */
export function DetailsSeam({ width, onWidth }: DetailsSeamProps) {
  const { t } = useStrings()
  return (
    <ColumnSeam
      region="after"
      label={t('sheet.resizeDetails')}
      width={width}
      limits={INSPECTOR_WIDTH}
      onWidth={onWidth}
    />
  )
}
