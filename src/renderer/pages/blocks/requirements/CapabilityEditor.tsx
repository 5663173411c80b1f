import { useState } from 'react'

import { useMergedDraft } from '#renderer/kit/drafts/useMergedDraft.ts'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { Tick } from '#renderer/kit/fields/Tick.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { FocusedWindow } from '#renderer/kit/pages/FocusedWindow.tsx'
import { MarkdownEditor } from '#renderer/lazyParts.ts'
import { withCapability } from '#renderer/model/buildingBlocks/capabilityEdits.ts'
import { chapterBody, requirementHeading } from '#renderer/model/buildingBlocks/documentChapters.ts'
import type { BlockCapability } from '#renderer/model/kinds/buildingBlock.ts'
import { renderMarkdown } from '#renderer/records/documents/renderMarkdown.tsx'
import { useWritingView } from '#renderer/records/documents/useWritingView.ts'
import { ScopePictures } from '#renderer/records/pictures/ScopePictures.tsx'
import { given } from '#shared/given.ts'

import { useBlock } from '../blockContext.ts'
import { AspectField } from './AspectField.tsx'
import { useRequirementsPart } from './useRequirementsPart.ts'

interface CapabilityEditorProps {
  readonly id: string
  readonly onDone: () => void
}

/** Writes a capability, with its chapter in the document of the block. */
export function CapabilityEditor({ id, onDone }: CapabilityEditorProps) {
  const { document, row } = useBlock()
  // One that goes away meanwhile stays, with the words typed about it.
  const [held] = useState(() => row.block.capabilities?.find((capability) => capability.id === id))
  return document && held && <Editor held={held} text={document.text} onDone={onDone} />
}

interface EditorProps extends Pick<CapabilityEditorProps, 'onDone'> {
  readonly held: BlockCapability
  /** The document. */
  readonly text: string
}

interface Written {
  readonly text: string
  readonly must: boolean
  readonly aspect?: BlockCapability['aspect'] | undefined
  readonly body: string
}

function writtenOf(capability: BlockCapability, document = ''): Written {
  const { text, must, aspect } = capability
  const body = chapterBody(document, requirementHeading(capability)) ?? ''
  return { text, must: must === true, aspect, body }
}

function Editor({ held, text, onDone }: EditorProps) {
  const { t } = useStrings()
  const { document, refusal, row, write: writeBlock } = useBlock()
  const { view, views } = useWritingView()
  const parts = useRequirementsPart()
  const { draft, changed, round, write, over } = useMergedDraft(writtenOf(held, text))
  const [working, work] = useState(false)
  const isThere = row.block.capabilities?.some(({ id }) => id === held.id)

  async function save() {
    if (!changed) return onDone()
    let isMet = false
    work(true)
    const landed = await writeBlock((block) => {
      const stands = block.capabilities?.find(({ id }) => id === held.id)
      if (!stands) return undefined
      const now = writtenOf(stands, block.description)
      const merged = over(now)
      isMet = merged === undefined
      if (!merged) return {}
      const { body, aspect, ...said } = merged
      const edit = { ...said, ...given({ aspect, body: body === now.body ? undefined : body }) }
      return withCapability(block, held.id, edit, parts)
    })
    work(false)
    if (landed && !isMet) onDone()
  }

  return (
    <ScopePictures id={document?.scopeId} path={document?.path} library={document?.images}>
      <FocusedWindow
        title={t('blocks.editingCapability')}
        views={views}
        changed={changed}
        working={working}
        saveRefused={
          refusal ??
          (isThere ? undefined : t('command.gone')) ??
          (draft.text.trim() === '' ? t('blocks.capabilityNeedsWords') : undefined)
        }
        error={round > 0 ? t('kit.draft.changedMeanwhile') : undefined}
        onSave={() => void save()}
        onCancel={onDone}
      >
        <MarkdownEditor
          variant="pane"
          label={t('blocks.capabilityDocument')}
          value={draft.body}
          onChange={(body) => write({ body })}
          shownAs={view}
          renderPreview={renderMarkdown}
          above={
            <div className="blocks-fields">
              <TextField
                autoFocus
                label={t('blocks.capabilityText')}
                value={draft.text}
                onChange={(next) => write({ text: next })}
              />
              <AspectField value={draft.aspect} held={held.aspect} onChange={(aspect) => write({ aspect })} />
              <Tick label={t('blocks.mustLabel')} checked={draft.must} onChange={(must) => write({ must })} />
            </div>
          }
        />
      </FocusedWindow>
    </ScopePictures>
  )
}
