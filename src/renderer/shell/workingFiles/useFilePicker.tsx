import { type ReactNode, useCallback, useMemo, useRef } from 'react'

import { useLatest } from '../places/useLatest.ts'

interface PickerGiven {
  /** The types of file that the person may choose. */
  readonly accept: string
  readonly onPick: (file: File) => void
  readonly testId: string
}

export interface FilePicker {
  open(): void
  /** To be drawn once. */
  readonly input: ReactNode
}

/** The system's own dialog for choosing a file. */
export function useFilePicker({ accept, onPick, testId }: PickerGiven): FilePicker {
  const element = useRef<HTMLInputElement>(null)
  const latest = useLatest(onPick)
  const open = useCallback(() => element.current?.click(), [])
  const input = useMemo(
    () => (
      <input
        ref={element}
        hidden
        type="file"
        accept={accept}
        data-testid={testId}
        onChange={({ target }) => {
          const [file] = target.files ?? []
          if (file) latest.current(file)
          // Or choosing the same file again would change nothing, and open nothing.
          target.value = ''
        }}
      />
    ),
    [accept, testId, latest],
  )
  return useMemo(() => ({ open, input }), [open, input])
}
