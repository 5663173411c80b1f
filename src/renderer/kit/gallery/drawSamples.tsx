import '../theme/base.css'
import './gallery.css'
import CssBaseline from '@mui/material/CssBaseline'
import { ThemeProvider } from '@mui/material/styles'
import type { ComponentType } from 'react'
import { createRoot } from 'react-dom/client'

import { shellTheme } from '../theme/shellTheme.ts'

/** Draws the sample that the address names, in the look and text size that it asks for; without one, a list of all. */
export function drawSamples(samples: ReadonlyMap<string, ComponentType>): void {
  const asked = new URLSearchParams(location.search)
  const look = asked.get('look') === 'dark' ? 'dark' : 'light'
  document.documentElement.dataset['textSize'] = asked.get('size') ?? '100'

  const Sample = samples.get(asked.get('sample') ?? '')
  createRoot(document.getElementById('root')!).render(
    <ThemeProvider theme={shellTheme(look)}>
      <CssBaseline />
      {Sample ? <Sample /> : <Contents names={[...samples.keys()]} />}
    </ThemeProvider>,
  )
}

function Contents({ names }: { names: readonly string[] }) {
  return (
    <ul className="gallery">
      {names.map((name) => (
        <li key={name}>
          <a href={`?sample=${name}`}>{name}</a> <a href={`?sample=${name}&look=dark`}>{name}, dark</a>
        </li>
      ))}
    </ul>
  )
}
