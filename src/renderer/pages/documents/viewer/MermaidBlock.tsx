import { useTheme } from '@mui/material/styles'
import { useEffect, useState } from 'react'

import { remembering } from '#renderer/model/lists/remembering.ts'

import { BlockFailure } from './BlockFailure.tsx'
import { type DiagramTheme, renderWithMermaid } from './renderWithMermaid.ts'

/** Drawing is slow, and texts are opened again and again. */
const DIAGRAMS_REMEMBERED = 40
const drawings = remembering<string, string>(DIAGRAMS_REMEMBERED)
const keyOf = (theme: DiagramTheme, body: string) => `${theme}\n${body}`

interface MermaidBlockProps {
  body: string
  draw?: (text: string, theme: DiagramTheme) => Promise<string>
}

/** A diagram that is written as text within a text. */
export function MermaidBlock({ body, draw = renderWithMermaid }: MermaidBlockProps) {
  const theme = useTheme().palette.mode === 'dark' ? 'dark' : 'default'
  const key = keyOf(theme, body)
  const drawing = drawings.get(key)
  // Told for one key, so that what comes late for another is not shown.
  const [answer, setAnswer] = useState<{ key: string; svg?: string; failure?: string }>()

  useEffect(() => {
    if (drawings.get(key) !== undefined) return
    let isShown = true
    draw(body, theme).then(
      (svg) => {
        drawings.set(key, svg)
        if (!isShown) return
        setAnswer({ key, svg })
        // Paper is light, and waits for no drawing.
        if (theme === 'dark') {
          draw(body, 'default').then(
            (light) => drawings.set(keyOf('default', body), light),
            () => {},
          )
        }
      },
      (cause: unknown) => {
        // The lines below the first repeat the text, which is shown anyway.
        const [failure = ''] = (cause instanceof Error ? cause.message : String(cause)).split('\n')
        if (isShown) setAnswer({ key, failure })
      },
    )
    return () => {
      isShown = false
    }
  }, [key, body, theme, draw])

  const told = answer?.key === key ? answer : undefined
  const svg = drawing ?? told?.svg
  if (svg !== undefined) return <div className="md-diagram" dangerouslySetInnerHTML={{ __html: svg }} />
  if (told?.failure === undefined) return <pre>{body}</pre>
  return <BlockFailure title="adr.mermaidFailed" reason={told.failure} body={body} />
}
