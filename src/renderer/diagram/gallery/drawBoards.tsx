import '#renderer/kit/theme/base.css'
import CssBaseline from '@mui/material/CssBaseline'
import { ThemeProvider } from '@mui/material/styles'
import { ReactFlowProvider } from '@xyflow/react'
import { useState } from 'react'
import { createRoot } from 'react-dom/client'

import { shellTheme } from '#renderer/kit/theme/shellTheme.ts'
import { diagramWithLivePlacements } from '#renderer/model/kinds/placements.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'

import { CanvasForDiagram } from '../canvas/CanvasForBoard.tsx'
import {
  type BoardSelection,
  EMPTY_SELECTION,
  selectConnection,
  selectElement,
} from '../editor/boardSelection.ts'
import type { CardMove, EditorActions } from '../editor/editorActions.ts'
import { containers, crowded, landscape } from './sampleBoards.ts'

const asked = new URLSearchParams(location.search)
const look = asked.get('look') === 'dark' ? 'dark' : 'light'
document.documentElement.dataset['textSize'] = asked.get('size') ?? '100'

/** The boards with what is picked on them. */
const SAMPLES: Readonly<Record<string, () => [model: StoredModel, picked?: BoardSelection]>> = {
  Landscape: () => [landscape],
  LandscapeCardPicked: () => [landscape, selectElement('meter-register')],
  LandscapeLinePicked: () => [landscape, selectConnection('c#10')],
  Containers: () => [containers],
  ContainersCardPicked: () => [containers, selectElement('register-service')],
  Crowded: () => [crowded(Number(asked.get('count') ?? 500))],
}

function Contents() {
  return (
    <ul>
      {Object.keys(SAMPLES).map((name) => (
        <li key={name}>
          <a href={`?sample=${name}`}>{name}</a> <a href={`?sample=${name}&look=dark`}>{name}, dark</a>
        </li>
      ))}
    </ul>
  )
}

const sample = SAMPLES[asked.get('sample') ?? '']?.()

createRoot(document.getElementById('root')!).render(
  <ThemeProvider theme={shellTheme(look)}>
    <CssBaseline />
    <ReactFlowProvider>
      {sample ? <Sample model={sample[0]} picked={sample[1]} /> : <Contents />}
    </ReactFlowProvider>
  </ThemeProvider>,
)

/** A board that can be worked on as far as its cards are moved; nothing else is kept. */
function Sample({
  model: opened,
  picked = EMPTY_SELECTION,
}: {
  readonly model: StoredModel
  readonly picked?: BoardSelection | undefined
}) {
  const [model, setModel] = useState(opened)
  const [selection, setSelection] = useState(picked)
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
    get: (target, name) =>
      Reflect.get(target, name) ?? ((...given: unknown[]) => console.info(name, JSON.stringify(given))),
  }) as unknown as EditorActions
}
