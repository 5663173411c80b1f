import { useStrings } from '#renderer/kit/language/useStrings.ts'

import { AddHere } from '../AddHere.tsx'
import { usePosterDrawing } from '../drawingContext.ts'

/** Chooses the icon of a step or a stakeholder while the poster is designed. */
export function IconPress({ elementId, name }: { readonly elementId: string; readonly name: string }) {
  const { t } = useStrings()
  const { design } = usePosterDrawing()
  return (
    design && (
      <AddHere
        label={t('sheet.poster.iconFor', { name })}
        word="◇"
        onAdd={() => design.chooseIcon(elementId)}
      />
    )
  )
}
