/*
 * Opens a window in which entries of one library are ticked, renamed and placed, and then brought
 * in together. The window owns the choice and shares it through a context with the structure in
 * the middle and the pane at the side. Each change leads to a new reckoning of what will come in,
 * and saving builds the step from that same reckoning, so what is shown and what is done agree.
 */
import { useMemo, useState } from 'react'

import { DraftArea, useDraftSurface } from '#renderer/kit/drafts/DraftArea.tsx'
import { useLeaveSurface } from '#renderer/kit/drafts/leaveWithDrafts.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { FocusedWindow } from '#renderer/kit/pages/FocusedWindow.tsx'
import { Tabs } from '#renderer/kit/tabs/Tabs.tsx'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { plural } from '#shared/words/translate.ts'

import { useOperating } from '../operatingParts.ts'
import { bringInEntries } from './bringInEntries.ts'
import type { Library } from './builtIn/library.ts'
import { type Choosing, ChoosingContext } from './choosing.ts'
import { NO_EDITS, whatWillComeIn } from './comingIn.ts'
import { ComingInPane } from './ComingInPane.tsx'
import { LIBRARIES, libraryById } from './libraryLookups.ts'
import { LibraryStructure } from './LibraryStructure.tsx'

/** Lets a person choose what comes in from a library, and brings it in as one step. */
export function LibraryDialog() {
  const { libraries, readOnly } = useOperating()
  // Called before the early return, since hooks must run in the same order on each render.
  const surface = useDraftSurface()
  if (!libraries.asking || readOnly) return null
  return (
    <DraftArea surface={surface}>
      <LibraryWindow asked={libraries.asking.libraryId} />
    </DraftArea>
  )
}

/** What is chosen from a library that was just opened. */
const fresh = (library: Library) => ({ library, ticked: [] as readonly string[], edits: NO_EDITS })

function LibraryWindow({ asked = '' }: { readonly asked: string | undefined }) {
  const { t, language } = useStrings()
  const { makeId } = useParts().props
  const { libraries, model } = useOperating()
  const leave = useLeaveSurface()
  // Read once, when the window mounts; a library that is not found gives way to the first one.
  // Library, ticks and edits sit in one state, so a switch of library replaces all three and no
  // tick of the old library is left over.
  const [chosen, choose] = useState(() => fresh(libraryById(asked) ?? LIBRARIES[0]!))
  const { library, ticked, edits } = chosen
  // Keeps one object while its parts are the same, so that the reckoning below does not run on
  // unrelated renders.
  const given = useMemo(
    () => ({ model, library, entries: ticked, language, edits }),
    [model, library, ticked, language, edits],
  )
  const coming = useMemo(() => whatWillComeIn(given), [given])
  const reused = coming.rows.filter(({ fate }) => fate === 'reused').length

  function bring() {
    // Takes the choices that the reckoning settled on, not the raw edits.
    const step = bringInEntries({ ...given, choices: coming.choices, makeId })
    // Without a step there is nothing to bring, and the window stays as it is.
    if (step) libraries.bring({ step, library, made: coming.made.length, reused })
  }
  const choosing: Choosing = {
    library,
    ticked,
    edits,
    coming,
    tick(entry, isOn) {
      // Removed first in either case, so an entry ticked twice is listed once, at the end.
      const others = ticked.filter((each) => each !== entry)
      choose({ ...chosen, ticked: isOn ? [...others, entry] : others })
    },
    // Only the named parts are replaced: a new map of places leaves the typed names alone.
    edit: (next) => choose({ ...chosen, edits: { ...edits, ...next } }),
  }
  return (
    <ChoosingContext value={choosing}>
      <FocusedWindow
        title={t('operating.libraryDialog')}
        middle={
          <Tabs
            label={t('operating.libraryList')}
            items={LIBRARIES.map(({ id, name }) => ({ value: id, label: name }))}
            value={library.id}
            onChange={(id) => leave(() => choose(fresh(libraryById(id)!)))}
          />
        }
        changed={[...edits.names.values()].some((name) => name.trim() !== '')}
        saveLabel={
          coming.made.length === 0 && reused > 0
            ? t('operating.bringInMatches')
            : plural(t, { one: 'operating.bringInOne', other: 'operating.bringInOther' }, coming.made.length)
        }
        saveRefused={coming.made.length + reused === 0 ? t('operating.comingInNothing') : undefined}
        onSave={bring}
        onCancel={libraries.close}
        aside={<ComingInPane />}
        data-guide="operating.libraryDialog"
      >
        <LibraryStructure key={library.id} />
      </FocusedWindow>
    </ChoosingContext>
  )
}
