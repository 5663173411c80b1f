import type { NewViewKind } from '#renderer/model/views/newViews.ts'

import { NewViewDialog } from './NewViewDialog.tsx'

interface HomeNewViewProps {
  readonly open: boolean
  readonly canDraw: boolean
  readonly onMake: (kind: NewViewKind | 'landscape') => void
  readonly onMakeDrawing: (name: string) => void
  readonly onClose: () => void
}

/** Asks for a new view of the scope whose home is up. */
export function HomeNewView({ onMake, onMakeDrawing, ...given }: HomeNewViewProps) {
  return (
    <NewViewDialog
      {...given}
      make={{
        landscape: () => onMake('landscape'),
        sheet: () => onMake('sheet'),
        map: () => onMake('map'),
        technology: () => onMake('technology'),
        chart: () => onMake('chart'),
        conway: () => onMake('conway'),
      }}
      onMakeDrawing={onMakeDrawing}
    />
  )
}
