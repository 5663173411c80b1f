import '../theme/base.css'
import './gallery.css'
import CssBaseline from '@mui/material/CssBaseline'
import { ThemeProvider } from '@mui/material/styles'
import type { ComponentType } from 'react'
import { createRoot } from 'react-dom/client'

import { shellTheme } from '../theme/shellTheme.ts'

/** Every component that a file here named for its subject exports is one sample. */
const FILES = import.meta.glob<Record<string, ComponentType>>('./*Samples.tsx', { eager: true })
const SAMPLES = new Map(Object.values(FILES).flatMap((file) => Object.entries(file)))

const asked = new URLSearchParams(location.search)
const look = asked.get('look') === 'dark' ? 'dark' : 'light'
document.documentElement.dataset['textSize'] = asked.get('size') ?? '100'

const Sample = SAMPLES.get(asked.get('sample') ?? '') ?? Contents

createRoot(document.getElementById('root')!).render(
  <ThemeProvider theme={shellTheme(look)}>
    <CssBaseline />
    <Sample />
  </ThemeProvider>,
)

function Contents() {
  return (
    <ul className="gallery">
      {[...SAMPLES.keys()].map((name) => (
        <li key={name}>
          <a href={`?sample=${name}`}>{name}</a> <a href={`?sample=${name}&look=dark`}>{name}, dark</a>
        </li>
      ))}
    </ul>
  )
}
