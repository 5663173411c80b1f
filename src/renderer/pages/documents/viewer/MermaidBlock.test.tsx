import { createTheme, ThemeProvider } from '@mui/material/styles'
import { act, render, screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'

import { harmlessSvg } from '#renderer/records/pictures/harmlessSvg.ts'

import { MermaidBlock } from './MermaidBlock.tsx'
import { renderWithMermaid } from './renderWithMermaid.ts'

test('a diagram is drawn from its text, and at once when it is shown again', async () => {
  const text = 'flowchart LR\n  Crew --> Billing'
  const { container, unmount } = render(<MermaidBlock body={text} />)
  expect(container.querySelector('pre')?.textContent).toBe(text)
  await vi.waitFor(() => expect(container.querySelector('svg')?.textContent).toContain('Billing'))
  unmount()
  expect(render(<MermaidBlock body={text} />).container.querySelector('svg')).toBeTruthy()
})

test('a diagram with a fault says what is wrong, and shows its text', async () => {
  render(<MermaidBlock body={'flowchart LR\n  a --'} />)
  expect(await screen.findByText(/cannot be drawn\. ./)).toBeTruthy()
  expect(screen.getByText(/a --/).tagName).toBe('PRE')
})

test('what comes late for a text that has changed is kept, but not shown', async () => {
  const answers = new Map<string, (svg: string) => void>()
  const draw = (text: string) =>
    new Promise<string>((resolve) => {
      answers.set(text, resolve)
    })
  const { container, rerender } = render(<MermaidBlock body="old" draw={draw} />)
  rerender(<MermaidBlock body="new" draw={draw} />)
  await act(async () => answers.get('new')?.('<svg>new</svg>'))
  await act(async () => answers.get('old')?.('<svg>old</svg>'))
  expect(container.textContent).toBe('new')
  rerender(<MermaidBlock body="old" draw={draw} />)
  expect(container.querySelector('svg')?.textContent).toBe('old')
})

test('a diagram that is read in the dark is at hand for paper, which is light and waits for nobody', async () => {
  const draw = async (_text: string, theme: string) => `<svg>${theme}</svg>`
  const inLook = (mode: 'dark' | 'light') => (
    <ThemeProvider theme={createTheme({ palette: { mode } })}>
      <MermaidBlock body="paper" draw={draw} />
    </ThemeProvider>
  )
  const { container, rerender } = render(inLook('dark'))
  await vi.waitFor(() => expect(container.textContent).toBe('dark'))
  rerender(inLook('light'))
  expect(container.textContent).toBe('default')
})

test.each([
  '<svg><image href="https://example.org/a.png"/></svg>',
  '<svg><a xlink:href="javascript:alert(1)">a</a></svg>',
  '<svg><rect fill="url( \'https://example.org/a\')"/></svg>',
  '<svg><rect style="background:URL(//example.org/a)"/></svg>',
  '<svg><rect style="fill:u\\72l(https://example.org/a)"/></svg>',
  '<svg><rect style="background:image-set(\'https://example.org/a\' 1x)"/></svg>',
  '<svg><style>@import "https://example.org/a"; a{b:url("https://example.org/a")}</style></svg>',
  '<svg><foreignObject><img srcset="https://example.org/a 1x" onerror="alert(1)"></foreignObject></svg>',
  '<svg><foreignObject><img srcset="data:,a 1x, https://example.org/a 2x"></foreignObject></svg>',
  '<svg><foreignObject><video poster="https://example.org/a"></video></foreignObject></svg>',
  '<svg><foreignObject><table background="https://example.org/a"></table></foreignObject></svg>',
  '<svg><foreignObject><form action="https://example.org/a"></form></foreignObject></svg>',
  '<svg><script>fetch("https://example.org/a")</script></svg>',
  '<svg></svg><meta http-equiv="refresh" content="0;url=https://example.org">',
  '<svg><a href="#a"><animate attributeName="href" to="javascript:alert(1)"/></a></svg>',
])('of the drawing %s nothing is fetched or run', (svg) => {
  expect(harmlessSvg(svg)).not.toMatch(/example\.org|alert/)
})

test('a drawing keeps what it refers to within itself', () => {
  const svg =
    '<svg><path marker-end="url(#head)"></path><image href="data:image/png;base64,AA=="></image></svg>'
  expect(harmlessSvg(svg)).toBe(svg)
})

test.each([
  'flowchart LR\n  A@{ img: "https://example.org/a.png", label: "A" }',
  '%%{init: {"themeCSS": "@import url(https://example.org/a);"}}%%\nflowchart LR\n  A --> B',
  'flowchart LR\n  A["<img src=https://example.org/a onerror=alert(1)>"]\n  click A "javascript:alert(1)"',
])('the diagram %j fetches nothing', async (text) => {
  const svg = await renderWithMermaid(text, 'default')
  const { container } = render(<div dangerouslySetInnerHTML={{ __html: svg }} />)
  const attributes = [...container.querySelectorAll('*')].flatMap((element) => [...element.attributes])
  expect(attributes.filter(({ value }) => /example\.org|alert/.test(value))).toEqual([])
  expect(container.querySelector('script, img')).toBeNull()
  expect(container.querySelector('style')?.textContent ?? '').not.toContain('example.org')
})
