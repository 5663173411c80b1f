import type { ReactNode } from 'react'

export interface HomeRow {
  readonly id: string
  readonly icon?: ReactNode
  readonly name: string
  readonly fact?: string
  /** Controls, or a word, at the end of the row. */
  readonly end?: ReactNode
  /** It belongs to the row above. */
  readonly isUnder?: boolean
  readonly guide?: string | undefined
  readonly testId?: string
  open(): void
}

interface HomeListProps {
  readonly title: string
  readonly rows: readonly HomeRow[]
  readonly guide?: string
  /** Stands beside the others, where there is room. */
  readonly isAside?: boolean
}

export function HomeList({ title, rows, guide, isAside = false }: HomeListProps) {
  return (
    <section className="home__list" data-aside={isAside || undefined} data-guide={guide}>
      <h2>{title}</h2>
      <ul>
        {rows.map((row) => (
          <li
            key={row.id}
            data-under={row.isUnder || undefined}
            data-guide={row.guide}
            data-testid={row.testId}
          >
            {row.icon}
            <button type="button" className="home__name" onClick={row.open}>
              {row.name}
            </button>
            <span className="home__fact">{row.fact}</span>
            <span className="home__end">{row.end}</span>
          </li>
        ))}
      </ul>
    </section>
  )
}
