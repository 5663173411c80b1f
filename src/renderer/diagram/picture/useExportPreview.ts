import { useEffect, useEffectEvent, useState } from 'react'

const PREVIEW_DEBOUNCE_MS = 150

export interface ExportPreview {
  /** The address of the picture as it would be saved. */
  readonly exportPreview: string | undefined
  readonly previewBusy: boolean
}

/** What a preview is of: it is drawn again whenever one of these is another. */
interface Previewed {
  /** Without options there is no preview. */
  readonly options: unknown
  readonly diagram: unknown
}

interface PreviewGiven extends Previewed {
  readonly render: (overtaken: () => boolean) => Promise<Blob | undefined>
  readonly onFailure: (cause: unknown) => void
}

export function useExportPreview({ options, diagram, render, onFailure }: PreviewGiven): ExportPreview {
  const [shown, setShown] = useState<string>()
  const [tried, setTried] = useState<Previewed>()
  const isOpen = options !== undefined

  const draw = useEffectEvent(async (of: Previewed, overtaken: () => boolean) => {
    try {
      const picture = await render(overtaken)
      if (picture && !overtaken()) setShown(URL.createObjectURL(picture))
    } catch (cause) {
      if (!overtaken()) onFailure(cause)
    }
    if (!overtaken()) setTried(of)
  })
  useEffect(() => {
    if (!isOpen) return
    let isOvertaken = false
    const waiting = setTimeout(() => void draw({ options, diagram }, () => isOvertaken), PREVIEW_DEBOUNCE_MS)
    return () => {
      isOvertaken = true
      clearTimeout(waiting)
    }
  }, [isOpen, options, diagram])

  useEffect(() => (isOpen ? () => setShown(undefined) : undefined), [isOpen])
  useEffect(() => (shown === undefined ? undefined : () => URL.revokeObjectURL(shown)), [shown])
  return {
    exportPreview: shown,
    previewBusy: isOpen && (tried?.options !== options || tried?.diagram !== diagram),
  }
}
