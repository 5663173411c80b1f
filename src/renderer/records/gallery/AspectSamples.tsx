import { useState } from 'react'

import type { AspectColumn } from '#renderer/model/kinds/diagram.ts'
import { DEFAULT_ASPECT_CONFIG } from '#renderer/model/technology/aspectColumns.ts'

import { AspectColumnsEditor } from '../aspects/AspectColumnsEditor.tsx'

export function AspectColumns() {
  const [{ columns, fresh }, set] = useState<{
    readonly columns: readonly AspectColumn[]
    readonly fresh: ReadonlySet<string>
  }>({ columns: DEFAULT_ASPECT_CONFIG, fresh: new Set() })
  return (
    <AspectColumnsEditor
      columns={columns}
      fresh={fresh}
      onChange={(next, added) => set({ columns: next, fresh: added })}
    />
  )
}
