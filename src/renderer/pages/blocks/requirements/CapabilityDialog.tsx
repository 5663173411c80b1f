import { useState } from 'react'

import { WritingDialog } from '#renderer/kit/dialogs/WritingDialog.tsx'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { Tick } from '#renderer/kit/fields/Tick.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { BlockCapability } from '#renderer/model/kinds/buildingBlock.ts'
import { useBlocks } from '#renderer/records/buildingBlocks/blocksContext.ts'
import { useLanding } from '#renderer/shell/notKept/useLanding.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'

import { useBlock } from '../blockContext.ts'
import { AspectField } from './AspectField.tsx'
import { capabilitiesFrom } from './capabilitiesFrom.ts'

/** Adds capabilities, one by one or from a pasted list. */
export function CapabilityDialog({ onClose }: { readonly onClose: () => void }) {
  const { t } = useStrings()
  const { makeId } = useBlocks()
  const { refusal, row, write } = useBlock()
  const [isList, list] = useState(false)
  const [draft, setDraft] = useState<{ readonly text: string; readonly must: boolean }>(EMPTY)
  const [aspect, serve] = useState<BlockCapability['aspect']>()
  const [pasted, paste] = useState('')
  const [added, tell] = useState<string>()
  const [round, next] = useState(0)
  const latest = useLatest({ draft, isList, pasted })
  const { error, land, working } = useLanding()

  const known = (row.block.capabilities ?? []).map(({ text }) => text)
  const listed = capabilitiesFrom(pasted, known)
  const isBlank = isList ? listed.length === 0 : draft.text.trim() === ''
  const reason = refusal ?? (isBlank ? t('blocks.capabilityNeedsWords') : undefined)

  function add(
    capabilities: readonly Omit<BlockCapability, 'id'>[],
    landed: () => void,
    notLanded?: () => void,
  ) {
    if (reason !== undefined) return
    const made = capabilities.map((capability) => ({ id: makeId('cap'), ...capability }))
    land(async () => {
      const isKept = await write((block) => ({ capabilities: [...(block.capabilities ?? []), ...made] }))
      if (!isKept) notLanded?.()
      return isKept
    }, landed)
  }
  const one = () => [
    { text: draft.text.trim(), ...(draft.must && { must: true as const }), ...(aspect && { aspect }) },
  ]
  const addAndClose = () => add(one(), onClose)
  function addAndNext() {
    if (working || reason !== undefined) return
    const landed = () => {
      tell(draft.text.trim())
      setDraft((now) => (now === draft ? EMPTY : now))
    }
    add(one(), landed, () => giveBack(draft))
    setDraft(EMPTY)
    next(round + 1)
  }
  /** Whoever has begun the next one meanwhile, or a list, finds all in the list. */
  function giveBack(refused: typeof EMPTY) {
    const { draft: begun, isList: isInList, pasted: before } = latest.current
    if (begun.text === '' && !isInList) return setDraft(refused)
    paste(
      [before, ...[refused, begun].map(({ text, must }) => (must ? `! ${text}` : text))].join('\n').trim(),
    )
    setDraft(EMPTY)
    list(true)
  }
  const addListed = () =>
    add(
      listed.map(({ text, must }) => ({ text, ...(must && { must: true as const }) })),
      onClose,
    )

  return (
    <WritingDialog
      size="m"
      title={t('blocks.addCapabilityTitle')}
      error={error}
      working={working}
      onClose={onClose}
      onSubmit={isList ? addListed : addAndNext}
      cancelLabel={added === undefined ? undefined : t('common.close')}
      aside={[{ label: t(isList ? 'blocks.oneByOne' : 'blocks.pasteList'), onClick: () => list(!isList) }]}
      also={[!isList && { label: t('blocks.add'), reason, onClick: addAndClose }]}
      outcome={{
        label: isList ? t('blocks.addListed', { count: listed.length }) : t('blocks.addAndNext'),
        type: 'submit',
        working,
        reason,
      }}
    >
      {isList ? (
        <>
          <TextField
            key="list"
            autoFocus
            rows={8}
            label={t('blocks.listField')}
            hint={t('blocks.listHelp')}
            value={pasted}
            onFocus={({ target }) => {
              // Whoever finds words there writes on after them, and whoever comes back where they were.
              if (target.selectionEnd === 0) target.setSelectionRange(pasted.length, pasted.length)
            }}
            onChange={paste}
          />
          {listed.length > 0 && (
            <p role="status">
              {t('blocks.listedMusts', {
                count: listed.length,
                musts: listed.filter(({ must }) => must).length,
              })}
            </p>
          )}
        </>
      ) : (
        <>
          {added !== undefined && <p role="status">{t('blocks.added', { name: added })}</p>}
          <TextField
            key={round}
            autoFocus
            label={t('blocks.capabilityText')}
            hint={t('blocks.capabilityHelp')}
            value={draft.text}
            onChange={(text) => setDraft({ ...draft, text })}
          />
          <Tick
            label={t('blocks.mustLabel')}
            checked={draft.must}
            onChange={(must) => setDraft({ ...draft, must })}
          />
          <AspectField value={aspect} onChange={serve} />
        </>
      )}
    </WritingDialog>
  )
}

const EMPTY = { text: '', must: false }
