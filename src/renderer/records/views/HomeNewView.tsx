import type { NewViewKind } from '#renderer/model/views/newViews.ts'
import { NOT_YET } from '#shared/appCommands/notYet.ts'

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
  const maker = (kind: NewViewKind) => (NOT_YET.has(kind) ? undefined : () => onMake(kind))
  return (
    <NewViewDialog
      {...given}
      make={{
        landscape: () => onMake('landscape'),
        sheet: maker('sheet'),
        map: maker('map'),
        technology: maker('technology'),
        chart: maker('chart'),
        conway: maker('conway'),
      }}
      onMakeDrawing={NOT_YET.has('drawing') ? undefined : onMakeDrawing}
    />
  )
}
