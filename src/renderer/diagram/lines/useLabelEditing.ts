import { useEffect, useRef, useState } from 'react'

import { useRouteEditing } from '../canvas/routeEditingContext.ts'

export interface LabelEditing {
  readonly isOpen: boolean
  open(): void
  /** Without words the label is kept as it was. */
  close(words?: string): void
}

/** Writing the label of a line, which the person starts on the line or from its menu. */
export function useLabelEditing(lineId: string, label = ''): LabelEditing {
  const { readOnly, labelEditRequest, setLabelText } = useRouteEditing()
  const [isOpen, setOpen] = useState(false)
  const answered = useRef<number>(undefined)
  const asked = labelEditRequest?.connectionId === lineId ? labelEditRequest.nonce : undefined

  useEffect(() => {
    if (asked === undefined || asked === answered.current) return
    answered.current = asked
    setOpen(!readOnly)
  }, [asked, readOnly])

  return {
    isOpen,
    open: () => setOpen(!readOnly),
    close(words) {
      setOpen(false)
      const written = words?.trimEnd()
      if (written !== undefined && written !== label) setLabelText(lineId, written || undefined)
    },
  }
}
