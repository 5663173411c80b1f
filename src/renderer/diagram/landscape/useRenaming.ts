import { useEffect, useRef, useState } from 'react'

export interface Renaming {
  readonly isOpen: boolean
  open(): void
  close(): void
}

/** Whether a name is being written, which a press or a request from outside begins. */
export function useRenaming(nonce: number | undefined, readOnly: boolean): Renaming {
  const [isOpen, setOpen] = useState(false)
  const answered = useRef<number>(undefined)
  useEffect(() => {
    if (nonce === undefined || nonce === answered.current) return
    answered.current = nonce
    setOpen(!readOnly)
  }, [nonce, readOnly])
  return { isOpen, open: () => setOpen(!readOnly), close: () => setOpen(false) }
}
