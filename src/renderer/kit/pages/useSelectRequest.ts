import { useEffect, useEffectEvent, useRef } from 'react'

/** Asks a page to select a record. Each nonce is a request of its own, for the same record too. */
export interface SelectRequest {
  readonly id: string
  readonly nonce: number
}

/** Honours each request once, as soon as the page can tell what it draws. */
export function useSelectRequest(
  request: SelectRequest | undefined,
  /** Absent while the page is not laid out. */
  draws: ((id: string) => boolean) | undefined,
  select: (id: string) => void,
): void {
  const honoured = useRef<number>(undefined)
  const honour = useEffectEvent(() => {
    if (!request || !draws || honoured.current === request.nonce) return
    honoured.current = request.nonce
    if (draws(request.id)) select(request.id)
  })
  const laidOut = draws !== undefined
  useEffect(() => honour(), [request?.nonce, laidOut])
}
