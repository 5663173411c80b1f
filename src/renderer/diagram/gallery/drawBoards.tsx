import '#renderer/kit/theme/base.css'
import CssBaseline from '@mui/material/CssBaseline'
import { ThemeProvider } from '@mui/material/styles'
import { ReactFlowProvider } from '@xyflow/react'
import { useEffect } from 'react'
import { createRoot } from 'react-dom/client'

import { shellTheme } from '#renderer/kit/theme/shellTheme.ts'
import { today } from '#renderer/model/kinds/storedDays.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { useModelSession } from '#renderer/session/modelSession/useModelSession.ts'
import { ScopeSessionContext } from '#renderer/session/useScopeSession.ts'
import { DEFAULT_TRANSLATE } from '#shared/words/translate.ts'

import { EditorContext } from '../editorShell/editorContext.ts'
import { useEditorParts } from '../editorShell/useEditorParts.ts'
import {
  type BoardSelection,
  EMPTY_SELECTION,
  selectConnection,
  selectElement,
} from '../edits/boardSelection.ts'
import { PicturedBoard } from '../picture/PicturedBoard.tsx'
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

interface SampleProps {
  readonly model: StoredModel
  readonly picked?: BoardSelection | undefined
}

/** A board that can be worked on; nothing of it is kept. */
function Sample({ model, picked = EMPTY_SELECTION }: SampleProps) {
  const session = useModelSession({
    initialProject: { path: '', model, activeDiagramId: model.diagrams[0]!.id, logoLibrary: [] },
    notify: console.info,
    s: DEFAULT_TRANSLATE,
    takenInTree: () => [],
    readOnly: asked.has('readonly'),
  })
  return (
    <ScopeSessionContext value={session}>
      <div style={{ display: 'flex', width: '100vw', height: '100vh' }}>
        <Board picked={picked} />
      </div>
    </ScopeSessionContext>
  )
}

function Board({ picked }: { readonly picked: BoardSelection }) {
  const editor = useEditorParts({ diagrams: {}, today: today() })
  const select = editor?.state.setSelection
  useEffect(() => select?.(picked), [select, picked])
  return (
    <EditorContext value={editor}>
      <PicturedBoard />
    </EditorContext>
  )
}
