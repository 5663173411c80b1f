import { useEffect, useRef, useState } from 'react'

export interface OpenForWriting {
  readonly isOpen: boolean
  open(): void
  close(): void
}

/** Whether words of the board are being written, which a press or a request from outside begins; each nonce does once. */
export function useOpenForWriting(nonce: number | undefined, readOnly: boolean): OpenForWriting {
  const [isOpen, setOpen] = useState(false)
  const answered = useRef<number>(undefined)
  useEffect(() => {
    if (nonce === undefined || nonce === answered.current) return
    answered.current = nonce
    setOpen(!readOnly)
  }, [nonce, readOnly])
  return { isOpen, open: () => setOpen(!readOnly), close: () => setOpen(false) }
}
