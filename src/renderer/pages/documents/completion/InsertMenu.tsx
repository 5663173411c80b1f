/*
 * A button and its menu that put ready-made pieces into the open text: pictures, attachments,
 * templates, missing sections and references to records. A snippet goes in through text.put after
 * the menu has been told to close. A kind of record opens PickDialog instead, and the record
 * picked there is written over the selection by withReferable. The entries are worked out from the
 * text as it stands, while the menu is open.
 */
import { useId, useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { CaretIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Menu } from '#renderer/kit/surfaces/Menu.tsx'
import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'
import { useAnchored } from '#renderer/kit/surfaces/useAnchored.ts'
import { businessCaseTemplate } from '#renderer/model/plans/businessCaseTemplate.ts'
import { type Referable, REFERABLE_KINDS, type ReferableKind } from '#renderer/model/references/referables.ts'
import { useReferences } from '#renderer/records/references/referencesContext.ts'

import { useOpenText } from '../editor/openText.ts'
import { PickDialog } from './PickDialog.tsx'
import { MENU_WORD } from './referableWords.ts'
import { sectionsFor } from './useSlashBlocks.ts'
import { withReferable } from './withReferable.ts'

/** The surface that is closing still holds the focus, which the text needs for a change that can be undone. */
const onceClosed = (act: () => void) => setTimeout(act)

/** Puts into a text what nobody types by hand. */
export function InsertMenu() {
  const { t } = useStrings()
  const id = useId()
  const text = useOpenText()
  const references = useReferences()
  const { anchor, setAnchor, open, toggle, close } = useAnchored()
  // The kind whose dialog is shown; undefined means that there is no dialog.
  const [picking, pick] = useState<ReferableKind>()
  // Collected only while the menu or the dialog needs them, so a render with both closed does not
  // ask for the records.
  const referables = (open || picking) && references ? references.referables() : []

  const putting = (label: string, snippet: string): MenuEntry => ({
    label,
    onSelect: () => onceClosed(() => text.put(snippet)),
  })
  const entries = (): MenuEntry[] => {
    const { pictures, attachments } = text
    // No state counts as a blank text. For a blank text the template becomes undefined, and
    // sectionsFor then answers no sections either. With a template of "Why" and "Risks", a text of
    // "# Why" is offered the whole template and the section "Risks".
    const written = text.now()?.text ?? ''
    // A blank text has a button for its template.
    const template = written.trim() === '' ? undefined : text.template
    // A kind without any record gets no entry, so its dialog does not open on an empty list. The
    // order is that of REFERABLE_KINDS.
    const kinds = REFERABLE_KINDS.filter((kind) => referables.some((referable) => referable.kind === kind))
    return [
      { heading: t('doc.insertGroupText') },
      ...(pictures ? [{ label: t('doc.insertPictureMenu'), onSelect: () => text.showPictures(true) }] : []),
      ...(attachments ? [{ label: t('md.attachMenu'), onSelect: text.chooseFiles }] : []),
      putting(t('doc.insertBusinessCase'), businessCaseTemplate()),
      ...(template ? [putting(template.label, template.text.trimEnd())] : []),
      ...sectionsFor(template, written, t).map(({ label, body }) => putting(label, body)),
      ...(kinds.length > 0 ? [{ line: true } as const, { heading: t('doc.insertGroupRefer') }] : []),
      ...kinds.map((kind) => ({ label: t(MENU_WORD[kind]), onSelect: () => pick(kind) })),
      { line: true },
      { heading: t('doc.insertTypeHint') },
    ]
  }
  // Takes the dialog away first and writes on a later tick. The text is read within that tick, so
  // the reference goes over the selection as it is then; without a state nothing is written.
  const refer = (referable: Referable) => {
    pick(undefined)
    onceClosed(() => {
      const state = text.now()
      if (state) text.apply(withReferable(state, referable))
    })
  }

  return (
    <>
      <Button
        id={id}
        ref={setAnchor}
        variant="quiet"
        aria-haspopup="menu"
        aria-expanded={open}
        onClick={toggle}
      >
        {t('doc.insertPicture')}
        <CaretIcon />
      </Button>
      <Menu
        open={open}
        anchorEl={anchor}
        label={t('doc.insertPicture')}
        items={open ? entries() : []}
        onClose={close}
      />
      {picking && (
        <PickDialog
          kind={picking}
          options={referables.filter(({ kind }) => kind === picking)}
          onClose={() => pick(undefined)}
          onPick={refer}
        />
      )}
    </>
  )
}
