import '#renderer/kit/tabs/spoken.css'
import { useState } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'

import { boardNews } from './boardNews.ts'

interface BoardInWordsProps {
  readonly model: StoredModel
  readonly view: StoredDiagram
}

/** What the eye sees of a board and nobody hears: its name, and what came onto it or went, by whosever hand. */
export function BoardInWords({ model, view: { id, name } }: BoardInWordsProps) {
  const { t } = useStrings()
  const [told, setTold] = useState({ model, news: '' })
  if (told.model !== model) setTold({ model, news: boardNews(told.model, model, id, t) || told.news })
  return (
    <>
      <h1 className="kit-spoken">{name}</h1>
      <span role="status" className="kit-spoken">
        {told.news}
      </span>
    </>
  )
}
