import { useRouteEditing } from '../canvas/routeEditingContext.ts'
import { type OpenForWriting, useOpenForWriting } from '../canvas/useOpenForWriting.ts'

export interface LabelEditing extends OpenForWriting {
  /** Without words the label is kept as it was. */
  close(words?: string): void
}

/** Writing the label of a line, which the person starts on the line or from its menu. */
export function useLabelEditing(lineId: string, label = ''): LabelEditing {
  const { readOnly, labelEditRequest, setLabelText } = useRouteEditing()
  const asked = labelEditRequest?.connectionId === lineId ? labelEditRequest : undefined
  const writing = useOpenForWriting(asked, readOnly)
  return {
    ...writing,
    close(words) {
      writing.close()
      const written = words?.trimEnd()
      if (written !== undefined && written !== label) setLabelText(lineId, written || undefined)
    },
  }
}
