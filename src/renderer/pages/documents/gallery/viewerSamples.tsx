import { LanguageProvider } from '#renderer/kit/language/LanguageProvider.tsx'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { type ViewEmbeds, ViewEmbedsProvider } from '#renderer/records/pictures/embedsContext.ts'

import { MarkdownView } from '../viewer/MarkdownView.tsx'
import { PROCESS } from './sampleProcess.ts'

const TEXT = `# Every meter and where it hangs

It says who fitted a meter and when it must be changed. [Billing](element:billing) and [Leak watch](element:leaks) ask it[^1], and never keep a list of their own. See \`meters.csv\`, [the standard](https://example.org) or [report.pdf](attachment:a).

[^1]: At night, each meter once.

## What is in it

| Record | How many | Changes |
|---|--:|:-:|
| Meter | 412,000 | 41,000 a year |
| Fitting, with its **photo** | 1.9 million | never |

## Known trouble

- [x] Say it in the crew app
- [ ] Join both halves of a swap
   - [x] A meter
   - [ ] Its place

1. First the old meter
2. Then the new one

> A number is given once. Nobody gets the number of a meter that is gone.

---

### As it is stored

\`\`\`json
{ "meter": 4711, "place": "Oostdam 3" }
\`\`\`

![A map that is gone](image:gone.png)
`

const BLOCKS = `\`\`\`mermaid
sequenceDiagram
Crew app->>Meter register: old meter, new meter, photo
Meter register->>Meter register: does the place fit?
Meter register-->>Crew app: done, or what is wrong
\`\`\`

\`\`\`bpmn
${PROCESS}
\`\`\`

\`\`\`mermaid
flowchart LR
a --
\`\`\`

\`\`\`bpmn
\`\`\`

\`\`\`business-case
currency: EUR
| Line | 2026 | 2027 |
|---|---|---|
| Build | -100000 | 0 |
| Savings | 0 | 140000 |
\`\`\`

![Where meters hang](view:sketch)

![Old](view:gone)
`

const cell = (id: string, x: number) =>
  `<mxCell id="${id}" vertex="1" parent="1"><mxGeometry x="${x}" width="120" height="60" as="geometry"/></mxCell>`
const SKETCH: StoredDiagram = {
  id: 'sketch',
  kind: 'drawing',
  name: 'Sketch',
  members: [],
  drawing: {
    xml: `<mxGraphModel><root><mxCell id="0"/><mxCell id="1" parent="0"/>${cell('a', 0)}${cell('b', 200)}</root></mxGraphModel>`,
    picture: 'sha256:sketch',
    links: [{ shapeId: 'b', elementId: 'billing', area: { x: 200, y: 0, width: 120, height: 60 } }],
  },
}
const PICTURE = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 320 60"><g fill="#dae8fc" stroke="#6c8ebf"><rect width="120" height="60"/><rect x="200" width="120" height="60"/><path d="M120 30h80"/></g></svg>`

const EMBEDS: ViewEmbeds = {
  view: (id) => (id === SKETCH.id ? SKETCH : undefined),
  bytesAt: async () => ({ mediaType: 'image/svg+xml', bytes: new TextEncoder().encode(PICTURE) }),
  openElement: () => {},
  openView: () => {},
  nameOf: () => 'Billing',
}

function Shown({ markdown }: { markdown: string }) {
  return (
    <LanguageProvider language="en">
      <ViewEmbedsProvider value={EMBEDS}>
        <div style={{ padding: 'var(--s-5)', maxWidth: '48rem' }}>
          <MarkdownView markdown={markdown} onElementLink={() => {}} />
        </div>
      </ViewEmbedsProvider>
    </LanguageProvider>
  )
}

export const Text = () => <Shown markdown={TEXT} />
export const Blocks = () => <Shown markdown={BLOCKS} />
