/*
 * Edits the document of a block in a window and merges it with what others wrote meanwhile. The
 * outer component waits for the text, the inner one keeps the draft, and saving passes a function
 * to the block's write that merges against the current description. The window closes once the
 * change stands without a clash.
 */
import { useState } from 'react'

import { useMergedDraft } from '#renderer/kit/drafts/useMergedDraft.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { FocusedWindow } from '#renderer/kit/pages/FocusedWindow.tsx'
import { MarkdownEditor } from '#renderer/lazyParts.ts'
import { renderMarkdown } from '#renderer/records/documents/renderMarkdown.tsx'
import { useWritingView } from '#renderer/records/documents/useWritingView.ts'
import { ScopePictures } from '#renderer/records/pictures/ScopePictures.tsx'

import { useBlock } from '../blockContext.ts'

/** Writes the document of the block. */
export function BlockTextWindow({ onDone }: { readonly onDone: () => void }) {
  const { document } = useBlock()
  // Draws nothing while the document is being read, so the draft never starts from a missing text.
  return document && <TextWindow text={document.text} onDone={onDone} />
}

interface TextWindowProps {
  readonly text: string
  readonly onDone: () => void
}

function TextWindow({ text, onDone }: TextWindowProps) {
  const { t } = useStrings()
  const { document, refusal, row, write: writeBlock } = useBlock()
  const { view, views } = useWritingView()
  const { draft, changed, round, write, over } = useMergedDraft({ description: text })
  const [working, work] = useState(false)

  async function save() {
    // With nothing changed, saving just closes the window and writes nothing.
    if (!changed) return onDone()
    let isMet = false
    work(true)
    // The merge happens inside the write, against the description as it is then and not as it was
    // when the window opened.
    const landed = await writeBlock(({ description = '' }) => {
      const merged = over({ description })
      // No merged text means a clash. The empty change below then leaves the description alone,
      // and the flag is needed because such a write may still be answered as landed.
      isMet = merged === undefined
      // An emptied text is written as undefined, so the block has no description instead of a
      // blank one.
      return merged ? { description: merged.description || undefined } : {}
    })
    work(false)
    // A refused write or a clash keeps the window open with the draft in it.
    if (landed && !isMet) onDone()
  }

  return (
    <ScopePictures id={document?.scopeId} path={document?.path} library={document?.images}>
      <FocusedWindow
        title={t('blocks.editingDocument', { name: row.block.name })}
        views={views}
        changed={changed}
        working={working}
        saveRefused={refusal}
        error={round > 0 ? t('kit.draft.changedMeanwhile') : undefined}
        onSave={() => void save()}
        onCancel={onDone}
      >
        <MarkdownEditor
          variant="pane"
          autoFocus
          label={t('blocks.document')}
          value={draft.description}
          onChange={(description) => write({ description })}
          shownAs={view}
          renderPreview={renderMarkdown}
        />
      </FocusedWindow>
    </ScopePictures>
  )
}
