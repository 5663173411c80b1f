import { type RefObject, useRef } from 'react'

import { type BoardCapture, useBoardCapture } from './useBoardCapture.ts'
import { type ExportDialogGiven, type ExportDialogState, useExportDialog } from './useExportDialog.ts'

export interface BoardPictures extends BoardCapture, ExportDialogState {
  /** Goes on the element that holds the canvas. */
  readonly container: RefObject<HTMLDivElement | null>
}

/** All that makes pictures of the open board. */
export function useBoardPictures(given: Omit<ExportDialogGiven, 'container'>): BoardPictures {
  const container = useRef<HTMLDivElement>(null)
  const { diagram } = given.titleBlock
  return {
    container,
    ...useBoardCapture(container, diagram, given.doors.onExportImagesMissing),
    ...useExportDialog({ ...given, container }),
  }
}
