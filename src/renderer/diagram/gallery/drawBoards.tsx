import '#renderer/kit/theme/base.css'
import CssBaseline from '@mui/material/CssBaseline'
import { ThemeProvider } from '@mui/material/styles'
import { ReactFlowProvider } from '@xyflow/react'
import { useState } from 'react'
import { createRoot } from 'react-dom/client'

import { shellTheme } from '#renderer/kit/theme/shellTheme.ts'
import { diagramWithLivePlacements } from '#renderer/model/boards/placements.ts'
import type { StoredModel } from '#renderer/model/lists/workingModel.ts'

import { CanvasForDiagram } from '../canvas/CanvasForBoard.tsx'
import { EMPTY_SELECTION, selectElement } from '../editor/boardSelection.ts'
import type { CardMove, EditorActions } from '../editor/editorActions.ts'
import { containers, crowded, landscape } from './sampleBoards.ts'

const asked = new URLSearchParams(location.search)
const look = asked.get('look') === 'dark' ? 'dark' : 'light'
document.documentElement.dataset['textSize'] = asked.get('size') ?? '100'

const SAMPLES: Readonly<Record<string, () => StoredModel>> = {
  landscape: () => landscape,
  containers: () => containers,
  crowded: () => crowded(Number(asked.get('count') ?? 500)),
}

createRoot(document.getElementById('root')!).render(
  <ThemeProvider theme={shellTheme(look)}>
    <CssBaseline />
    <ReactFlowProvider>
      <Sample model={(SAMPLES[asked.get('sample') ?? ''] ?? SAMPLES['landscape']!)()} />
    </ReactFlowProvider>
  </ThemeProvider>,
)

/** A board that can be worked on as far as its cards are moved; nothing else is kept. */
function Sample({ model: opened }: { readonly model: StoredModel }) {
  const [model, setModel] = useState(opened)
  const picked = asked.get('picked')
  const [selection, setSelection] = useState(picked ? selectElement(picked) : EMPTY_SELECTION)
  const [actions] = useState(() =>
    actionsThat({
      movePlacements: (moves) =>
        setModel((held) => ({
          ...held,
          diagrams: held.diagrams.map((diagram) => diagramWithLivePlacements(diagram, moves)),
        })),
    }),
  )
  return (
    <div style={{ display: 'flex', width: '100vw', height: '100vh' }}>
      <CanvasForDiagram
        state={{ model, selection, setSelection, actions }}
        diagram={model.diagrams[0]!}
        readOnly={asked.has('readonly')}
        onRouteLines={() => {}}
      />
    </div>
  )
}

function actionsThat(known: { movePlacements(moves: readonly CardMove[]): void }): EditorActions {
  return new Proxy(known, {
    get: (target, name) => Reflect.get(target, name) ?? (() => undefined),
  }) as unknown as EditorActions
}
