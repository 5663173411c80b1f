import { useTheme } from '@mui/material/styles'
import { useCallback, useEffect, useMemo, useRef, useState, useSyncExternalStore } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { coloursOf } from '#renderer/kit/theme/tokenVariables.ts'
import { type ElementKind, KIND_LABEL_KEYS } from '#renderer/model/kinds/elementKinds.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { drawingConfig } from './drawingConfig.ts'
import { drawingFrame, type FrameGiven } from './drawingFrame.ts'
import type { DrawingKeeper } from './drawingKeeper.ts'
import { drawingSkin } from './drawingSkin.ts'
import { paletteGroups } from './elementPalette.ts'
import { frameAddress, frameEvent, type FrameMessage, frameTarget } from './frameMessages.ts'

interface FrameInputs extends Pick<FrameGiven, 'exit' | 'follow' | 'handOver' | 'print' | 'refused'> {
  readonly origin: string
  readonly keeper: DrawingKeeper
}

/** The drawing editor in its frame. What the person draws stays there until it is saved. */
export function useDrawingFrame({ origin, keeper, ...given }: FrameInputs) {
  const { t, language } = useStrings()
  const { palette, shades } = useLook()
  const { model } = useScopeSession()
  const { elements } = model
  const frame = useRef<HTMLIFrameElement>(null)
  const dark = palette === 'dark'
  const target = frameTarget(origin)
  const post = useCallback(
    (message: FrameMessage) => frame.current?.contentWindow?.postMessage(JSON.stringify(message), target),
    [target],
  )
  const latest = useLatest<() => FrameGiven>(() => ({
    ...given,
    dark,
    elements,
    post,
    config: drawingConfig(
      paletteGroups(elements, (kind, count) => groupTitle(kind, count, t)),
      { css: drawingSkin(shades), darkColor: coloursOf('dark')['canvas-ground'] },
    ),
  }))
  const [editor] = useState(() => drawingFrame(keeper, () => latest.current()))
  const state = useSyncExternalStore(editor.subscribe, editor.state)

  useEffect(() => editor.open(), [editor])
  useEffect(() => {
    const hear = ({ source, origin: from, data }: MessageEvent) => {
      const event = source === frame.current?.contentWindow && from === target ? frameEvent(data) : undefined
      if (event) editor.hear(event)
    }
    window.addEventListener('message', hear)
    return () => window.removeEventListener('message', hear)
  }, [editor, target])

  const stored = keeper.xml()
  useEffect(() => editor.merge(), [editor, stored])
  const dressed = useRef(dark)
  useEffect(() => {
    if (dressed.current === dark) return
    dressed.current = dark
    editor.dress()
  }, [editor, dark])

  // Another address would load the editor afresh, without what is drawn.
  const [address] = useState(() => frameAddress(origin, language, dark))
  return { frame, address, editor, state }
}

function useLook() {
  const theme = useTheme()
  const { palette, tokens } = theme
  return useMemo(() => ({ palette: palette.mode, shades: tokens?.shades }), [palette.mode, tokens?.shades])
}

const MANY: { readonly [Kind in ElementKind]?: string } = {
  actor: 'drawing.manyActors',
  application: 'drawing.manyApplications',
  component: 'drawing.manyComponents',
  function: 'drawing.manyFunctions',
  platform: 'drawing.manyPlatforms',
  platformService: 'drawing.manyPlatformServices',
  process: 'drawing.manyProcesses',
  step: 'drawing.manySteps',
}

function groupTitle(kind: ElementKind, count: number, t: Translate): string {
  return t('drawing.groupCount', { kind: t(MANY[kind] ?? KIND_LABEL_KEYS[kind]), count })
}
