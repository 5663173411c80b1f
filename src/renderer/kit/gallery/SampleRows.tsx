import type { ReactNode } from 'react'

/** One subject's samples, as rows with a word in front. */
export function SampleRows({ title, children }: { title: string; children: ReactNode }) {
  return (
    <section className="gallery">
      <h1>{title}</h1>
      {children}
    </section>
  )
}

export function Row({ of, children }: { of: string; children: ReactNode }) {
  return (
    <div className="gallery__row">
      <span>{of}</span>
      {children}
    </div>
  )
}
