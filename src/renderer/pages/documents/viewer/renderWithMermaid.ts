import { SCALE } from '#renderer/kit/theme/tokens.ts'
import { harmlessSvg } from '#renderer/records/pictures/harmlessSvg.ts'
import { oneByOne } from '#shared/oneByOne.ts'

export type DiagramTheme = 'default' | 'dark'

/** The look that is set for one diagram would also be that of those that still wait. */
const inTurn = oneByOne()
let sequence = 0

/** Draws the text of a diagram as SVG; fails with a message for its writer. */
export function renderWithMermaid(text: string, theme: DiagramTheme): Promise<string> {
  return inTurn(() => rendered(text, theme))
}

async function rendered(text: string, theme: DiagramTheme): Promise<string> {
  const { default: mermaid } = await import('mermaid')
  mermaid.initialize({
    startOnLoad: false,
    theme,
    // Half of the colours of another one would stand among those of the page, where nobody can read them.
    secure: ['theme'],
    themeVariables: {
      // Without these colours everything takes those that the style of the page names.
      bkgColorArray: [],
      borderColorArray: [],
      // That of the text around it, by name: words are measured where they inherit none.
      fontFamily: SCALE['font-ui'],
    },
    securityLevel: 'strict',
    fontFamily: 'inherit',
    layout: 'dagre',
    look: 'classic',
  })
  sequence += 1
  const { svg } = await mermaid.render(`bk-mermaid-${sequence}`, text)
  // Streams of a Sankey diagram darken their ground, which in the dark would leave nothing of them.
  const seen = theme === 'dark' ? svg.replaceAll('mix-blend-mode:multiply', 'mix-blend-mode:screen') : svg
  // As a picture without a name it would be mute; so its words are read.
  return harmlessSvg(seen.replace(' role="img"', ''))
}
