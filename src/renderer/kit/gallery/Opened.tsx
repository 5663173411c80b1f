import { type ReactNode, useEffect, useRef } from 'react'

/** Presses the first control inside, so that its picture shows what it opens. */
export function Opened({ children }: { children: ReactNode }) {
  const box = useRef<HTMLDivElement>(null)
  useEffect(() => box.current?.querySelector<HTMLElement>('button')?.click(), [])
  return (
    <div ref={box} style={{ minHeight: '38rem' }}>
      {children}
    </div>
  )
}
