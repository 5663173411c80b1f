import { useEffect, useMemo, useRef, useState } from 'react'

import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { same } from '#renderer/model/lists/sameData.ts'
import { type EditorPreferences, mergePreferences } from '#renderer/shell/preferences/editorPreferences.ts'

/** How an open editor reads and keeps what the person chose for all boards. */
export interface PreferenceLink {
  /** The person's stored record; another one when something else changed it. */
  readonly initial?: unknown
  readonly onChange?: ((preferences: EditorPreferences) => void) | undefined
}

type Next<Value> = Value | ((held: Value) => Value)

type SetterName<Field extends keyof EditorPreferences> = Field extends 'cardDescriptions'
  ? 'setShowDescriptions'
  : `set${Capitalize<Field>}`

/** Every preference with its setter. */
export type ViewSettings = EditorPreferences & {
  readonly [Field in keyof EditorPreferences as SetterName<Field>]: (
    next: Next<EditorPreferences[Field]>,
  ) => void
}

/** What the page with a person's preferences offers too. An open editor follows it in these only. */
const SHARED = [
  'snapToGrid',
  'showGrid',
  'showLifecycle',
  'showMinimap',
  'showEdgeLabels',
  'containerLabels',
  'containerStatus',
  'tidyOptions',
] as const satisfies readonly (keyof EditorPreferences)[]

/** Answers the same record until a choice changes, so that an edit draws nothing again that only shows choices. */
export function useViewSettings({ initial, onChange }: PreferenceLink = {}): ViewSettings {
  const [mounted] = useState(() => mergePreferences(initial))
  const [settings, setSettings] = useState(mounted)
  const [setters] = useState(() => settersFor(mounted, setSettings))

  /** What is kept, as far as the editor knows. It tells of every change once, and of nothing when it opens. */
  const kept = useRef(mounted)
  useEffect(() => {
    if (!onChange || same(settings, kept.current)) return
    kept.current = settings
    onChange(settings)
  }, [settings, onChange])

  const outside = useRef(mounted)
  useEffect(() => {
    const stored = initial ? mergePreferences(initial) : outside.current
    if (same(stored, outside.current)) return
    outside.current = stored
    // What was told comes back here, perhaps after the person went on choosing.
    if (same(stored, kept.current)) return
    // The choices that stay as they are here are to be kept again.
    kept.current = stored
    setSettings((held) => ({ ...held, ...Object.fromEntries(SHARED.map((field) => [field, stored[field]])) }))
  }, [initial])

  return useMemo(() => ({ ...settings, ...setters }), [settings, setters])
}

function settersFor(
  fields: EditorPreferences,
  change: (next: (held: EditorPreferences) => EditorPreferences) => void,
) {
  const setters = Object.keys(fields).map((field) => [
    field === 'cardDescriptions' ? 'setShowDescriptions' : `set${field[0]!.toUpperCase()}${field.slice(1)}`,
    (next: Next<unknown>) =>
      change((held) => {
        const before = held[field as keyof EditorPreferences]
        const after = typeof next === 'function' ? (next(before) as unknown) : next
        return same(after, before) ? held : { ...held, [field]: after }
      }),
  ])
  return Object.fromEntries(setters) as Omit<ViewSettings, keyof EditorPreferences>
}

/** Whether cards show their status: container boards have a choice of their own. */
export function statusOn(
  { containerStatus, showStatus }: Pick<EditorPreferences, 'containerStatus' | 'showStatus'>,
  { kind }: Pick<StoredDiagram, 'kind'>,
): boolean {
  return kind === 'container' ? containerStatus : showStatus
}

/** Whether lines show their labels: container boards have a choice of their own. */
export function labelsOn(
  { containerLabels, showEdgeLabels }: Pick<EditorPreferences, 'containerLabels' | 'showEdgeLabels'>,
  { kind }: Pick<StoredDiagram, 'kind'>,
): boolean {
  return kind === 'container' ? containerLabels : showEdgeLabels
}
