import '#renderer/kit/theme/base.css'
import CssBaseline from '@mui/material/CssBaseline'
import { ThemeProvider } from '@mui/material/styles'
import { useState } from 'react'
import { createRoot } from 'react-dom/client'

import { shellTheme } from '#renderer/kit/theme/shellTheme.ts'

import { MarkdownEditor } from '../editor/MarkdownEditor.tsx'

const SECTION = `## Meters of a street

Every meter and **where** it hangs, says [[Billing]]. ${'It is the one place that gives out numbers. '.repeat(9)}

- who fitted it
- when it must be changed

`
const LONG_TEXT = SECTION.repeat(Math.ceil(200_000 / SECTION.length))

const asRead = (markdown: string) => <pre>{markdown.slice(0, 1000)}</pre>

function OurEditor() {
  const [text, write] = useState(LONG_TEXT)
  return <MarkdownEditor variant="pane" label="Long" value={text} onChange={write} renderPreview={asRead} />
}

const EDITORS = {
  ours: <OurEditor />,
  plain: <textarea defaultValue={LONG_TEXT} style={{ width: '50%', height: '100%', font: 'inherit' }} />,
}

/** How long each key took, from the press until its character was painted. */
const keys: number[] = []
addEventListener(
  'keydown',
  () => {
    const pressed = performance.now()
    requestAnimationFrame(() => setTimeout(() => keys.push(performance.now() - pressed)))
  },
  true,
)

const works = {
  open(name: keyof typeof EDITORS) {
    const place = document.createElement('div')
    place.style.height = '100vh'
    document.body.replaceChildren(place)
    createRoot(place).render(
      <ThemeProvider theme={shellTheme('light')}>
        <CssBaseline />
        {EDITORS[name]}
      </ThemeProvider>,
    )
  },
  write() {
    const area = document.querySelector('textarea')!
    area.focus()
    area.setSelectionRange(LONG_TEXT.length / 2, LONG_TEXT.length / 2)
    keys.length = 0
  },
  middle: () => keys.toSorted((one, other) => one - other)[Math.floor(keys.length / 2)],
}
Object.assign(window, { works })
