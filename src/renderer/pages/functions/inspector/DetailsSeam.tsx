import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { SeamResizer } from '#renderer/kit/panels/SeamResizer.tsx'

import { INSPECTOR_WIDTH } from './inspectorWidth.ts'

interface DetailsSeamProps {
  readonly width: number
  readonly onWidth: (width: number) => void
}

/** The edge by which the panel beside a sheet or a map is resized. */
export function DetailsSeam({ width, onWidth }: DetailsSeamProps) {
  const { t } = useStrings()
  return (
    <SeamResizer
      orientation="vertical"
      region="after"
      value={width}
      min={INSPECTOR_WIDTH.min}
      max={INSPECTOR_WIDTH.max}
      defaultValue={INSPECTOR_WIDTH.default}
      onChange={onWidth}
      label={t('sheet.resizeDetails')}
    />
  )
}
