import '../inspectors.css'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import { danglingEnds } from '#renderer/model/findings/documentFindings.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import { useScopeUp } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import type { ElementInspectorProps } from '../element/inspectorArguments.ts'

interface LinesToNowhereProps extends Pick<ElementInspectorProps, 'actions' | 'model' | 'readOnly'> {
  /** It may be gone itself. */
  readonly elementId: string
}

/** The lines of an element that lead to nothing. Where no board draws it, they can be ended here alone. */
export function LinesToNowhere({ elementId, model, readOnly, actions }: LinesToNowhereProps) {
  const { t } = useStrings()
  const { index } = useParts().tree
  const scope = useScopeUp()
  const relations = recordsById(model.relations)
  const lines = danglingEnds({ scope, model, index }).filter(({ id }) => {
    const { sourceId, targetId } = relations.get(id)!
    return sourceId === elementId || targetId === elementId
  })
  // One that lacks both ends is found twice.
  return Array.from(recordsById(lines).values(), ({ id, name }) => (
    <p key={id} className="bk-owner">
      {t('check.danglingEnd', { name })}{' '}
      {!readOnly && (
        <PanelLink onPress={() => actions.deleteConnection(id)}>{t('route.deleteConnection')}</PanelLink>
      )}
    </p>
  ))
}
