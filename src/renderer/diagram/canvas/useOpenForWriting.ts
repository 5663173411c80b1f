import { useEffect, useRef, useState } from 'react'

export interface OpenForWriting {
  readonly isOpen: boolean
  open(): void
  close(): void
}

/** Kept apart from what is drawn: a line or a group may go and come back, and was not asked for again. */
const ANSWERED = new WeakSet<object>()

/** Whether words of the board are being written, which a press or a request from outside begins; each request does once. */
export function useOpenForWriting(request: object | undefined, readOnly: boolean): OpenForWriting {
  const [isOpen, setOpen] = useState(false)
  const answered = useRef(ANSWERED)
  useEffect(() => {
    if (!request || answered.current.has(request)) return
    answered.current.add(request)
    setOpen(!readOnly)
  }, [request, readOnly])
  return { isOpen, open: () => setOpen(!readOnly), close: () => setOpen(false) }
}
