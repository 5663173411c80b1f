import './addPicker.css'
import { useEffect, useRef, useState } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PickerAt } from '#renderer/kit/picker/PickerAt.tsx'
import type { PickerOption } from '#renderer/kit/picker/pickerRows.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import { inSentence } from '#shared/words/labelForms.ts'

import { useEditor } from '../editorShell/editorContext.ts'
import type { AskedToAdd, EditorParts } from '../editorShell/editorParts.ts'
import { selectDomainGroup } from '../edits/boardSelection.ts'
import { drawnRects } from '../items/drawnRects.ts'
import { newDomainGroup } from '../landscape/newDomainGroup.ts'
import { drawnLines } from '../lines/drawnLines.ts'
import { type PaletteKey, paletteLabel } from '../palette/paletteLabel.ts'
import { addableKinds } from '../toolbar/boardAdding.ts'

/** Asks what to add: something that is there already, or something new under the typed name. */
export function AddPicker() {
  const editor = useEditor()
  const { request } = editor.adding
  const pickExisting = usePickExisting(editor)
  return request && <OpenPicker request={request} onExisting={pickExisting} />
}

interface OpenPickerProps {
  readonly request: AskedToAdd
  readonly onExisting: (id: string) => void
}

function OpenPicker({ request, onExisting }: OpenPickerProps) {
  const { t, language } = useStrings()
  const editor = useEditor()
  const { kept: view, state, panel, adding, props } = editor
  const kinds = addableKinds(view)
  const [kind, setKind] = useState<PaletteKey>(request.kind ?? kinds[0] ?? 'application')
  const next = (backwards: boolean) => {
    const at = kinds.indexOf(kind) + (backwards ? -1 : 1)
    setKind(kinds[(at + kinds.length) % kinds.length] ?? kind)
  }

  const create = (name: string) => {
    const { at, connectFrom } = request
    if (kind === 'domainGroup') {
      const { group, box } = newDomainGroup({
        diagram: view,
        name,
        translate: t,
        clearOf: [
          ...drawnRects(view, recordsById(state.model.elements)).values(),
          ...(view.geometry?.groups ?? []),
        ],
        ...(at && { center: at.position }),
      })
      state.actions.addDomainGroup(group, box)
      panel.choose(selectDomainGroup(group.id))
      return
    }
    state.actions.addElement({
      kind,
      name,
      ...(at ?? { clearOf: drawnLines() }),
      ...(connectFrom !== undefined && { connectFrom }),
    })
  }

  const rows = props.ownership?.existingRows?.() ?? []
  const option = (group: string) => (row: (typeof rows)[number]) => ({
    id: row.id,
    name: row.name,
    label: row.label ?? row.name,
    isOther: row.kind !== kind,
    group,
    ...(row.detail && { detail: row.detail }),
  })
  const options: readonly PickerOption[] = [
    ...rows.filter((row) => row.kind === kind).map(option(t('add.existingSame'))),
    ...rows.filter((row) => row.kind !== kind).map(option(t('add.existingOther'))),
  ]
  return (
    <PickerAt
      open
      at={request.screen}
      label={t('add.label')}
      placeholder={t('add.placeholder')}
      options={options}
      onPick={({ id }) => onExisting(id)}
      onCreate={create}
      createLabel={(name) => t('add.new', { kind: inSentence(paletteLabel(kind, t), language), name })}
      onTab={next}
      onClose={adding.close}
      foot={<KindChoice kinds={kinds} kind={kind} onChoose={setKind} />}
    />
  )
}

interface KindChoiceProps {
  readonly kinds: readonly PaletteKey[]
  readonly kind: PaletteKey
  readonly onChoose: (kind: PaletteKey) => void
}

/** Stays out of the tab order: Tab in the search field walks it. */
function KindChoice({ kinds, kind: chosen, onChoose }: KindChoiceProps) {
  const { t } = useStrings()
  return (
    <div className="bk-add">
      <div className="bk-add__kinds" role="radiogroup" aria-label={t('add.kind')}>
        <span aria-hidden>{t('add.kind')}</span>
        {kinds.map((kind) => (
          <button
            key={kind}
            type="button"
            role="radio"
            className="bk-add__kind"
            aria-checked={kind === chosen}
            tabIndex={-1}
            // The focus stays in the search field.
            onMouseDown={(press) => press.preventDefault()}
            onClick={() => onChoose(kind)}
          >
            {paletteLabel(kind, t)}
          </button>
        ))}
      </div>
      <p className="bk-add__how">{t('add.how')}</p>
    </div>
  )
}

/** Brings an element onto the board. A line that was led there is drawn once the element has landed. */
function usePickExisting({ kept: view, adding, props, state }: EditorParts): (id: string) => void {
  const { request } = adding
  const { actions } = state
  const picks = useRef(0)
  const forget = () => {
    picks.current += 1
  }
  useEffect(forget, [view.id])
  useEffect(() => {
    if (request) forget()
  }, [request])

  return (id) => {
    const { at, connectFrom } = request ?? {}
    const pick = picks.current
    const landing = props.ownership?.onPickExisting?.(id, at)
    if (connectFrom === undefined || !landing) return
    void landing.then((hasLanded) => {
      if (hasLanded && pick === picks.current) actions.connect(connectFrom, id)
    })
  }
}
