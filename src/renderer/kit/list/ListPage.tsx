import './listPage.css'
import type { ReactNode } from 'react'

import { Button } from '../buttons/Button.tsx'
import { FilterWords, type FilterWordsProps } from './FilterWords.tsx'
import { useDensity } from './listDensity.ts'

export interface ListPageProps {
  title?: ReactNode
  /** One line about the list. */
  about?: ReactNode
  tabs?: ReactNode
  /** Without a filter bar the page shows neither tools nor the create button. */
  filter?: FilterWordsProps | undefined
  /** How much the whole list holds, said while nothing is filtered away. */
  counted?: ReactNode
  tools?: ReactNode
  create?:
    | {
        readonly label: string
        readonly onPress: () => void
        readonly guide?: string | undefined
        readonly testId?: string | undefined
      }
    | undefined
  note?: ReactNode
  /** Whether the content scrolls under the head, or fills the page and lays itself out. */
  body?: 'scroll' | 'fill' | undefined
  children?: ReactNode
}

/** The frame that every list of the app stands in. */
export function ListPage({
  title,
  about,
  tabs,
  filter,
  counted,
  tools,
  create,
  note,
  body = 'scroll',
  children,
}: ListPageProps) {
  const [density, onDensity] = useDensity()
  const actions = (tools !== undefined || create) && (
    <>
      {tools}
      {create && (
        <Button
          variant="primary"
          data-guide={create.guide}
          data-testid={create.testId}
          onClick={create.onPress}
        >
          {create.label}
        </Button>
      )}
    </>
  )
  return (
    <div className="kit-list-page">
      {(title !== undefined || about !== undefined || tabs !== undefined) && (
        <header className="kit-list-page__head">
          {title !== undefined && <h1>{title}</h1>}
          {about !== undefined && <p>{about}</p>}
          {tabs}
        </header>
      )}
      {filter && (
        <FilterWords
          density={density}
          onDensity={onDensity}
          {...filter}
          {...(counted !== undefined && { summary: counted })}
          {...(actions && { actions })}
        />
      )}
      {note}
      <div className="kit-list-page__body" data-body={body}>
        {children}
      </div>
    </div>
  )
}
