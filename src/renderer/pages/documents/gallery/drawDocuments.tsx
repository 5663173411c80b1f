import '#renderer/kit/theme/base.css'
import CssBaseline from '@mui/material/CssBaseline'
import { ThemeProvider } from '@mui/material/styles'
import type { ComponentType } from 'react'
import { createRoot } from 'react-dom/client'

import { shellTheme } from '#renderer/kit/theme/shellTheme.ts'

import * as samples from './editorSamples.tsx'

const SAMPLES = new Map<string, ComponentType>(Object.entries(samples))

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
    <ul>
      {[...SAMPLES.keys()].map((name) => (
        <li key={name}>
          <a href={`?sample=${name}`}>{name}</a> <a href={`?sample=${name}&look=dark`}>{name}, dark</a>
        </li>
      ))}
    </ul>
  )
}
