import { useState } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { patched } from '#renderer/model/commands/recordChanges.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { useBlocks } from '#renderer/records/buildingBlocks/blocksContext.ts'
import type { BlockChange } from '#renderer/records/buildingBlocks/blockWrites.ts'
import { useAhead } from '#renderer/records/buildingBlocks/useAhead.ts'
import type { Meanwhile } from '#renderer/records/buildingBlocks/writtenMeanwhile.ts'

import type { BlockUp } from './blockContext.ts'
import { useBlockDocument } from './document/useBlockDocument.ts'

/** A block as its page shows it. One that goes away meanwhile stays on the screen, with the words typed about it. */
export function useOpenBlock(id: string): BlockUp | undefined {
  const { t } = useStrings()
  const access = useBlocks()
  const found = access.block(id)
  const [kept, keep] = useState(found)
  if (found && found !== kept) keep(found)
  const row = found ?? kept
  const [block, showAhead] = useAhead(row?.block)
  const { document, wrote } = useBlockDocument(id)
  if (!row || !block) return undefined

  async function write(change: BlockChange, meanwhile?: Meanwhile<Element>): Promise<boolean> {
    let text: string | undefined
    const written = (stored: Element) => {
      const patch = change(stored)
      text = patch && 'description' in patch ? (patch.description ?? '') : undefined
      return patch
    }
    const landed = await access.update(id, written, meanwhile)
    if (landed && text !== undefined) wrote(text)
    return landed
  }
  const mayWrite = access.mayWrite(row.scope)
  return {
    row: { scope: row.scope, block },
    isGone: found === undefined,
    refusal: found ? (mayWrite ? undefined : t('shell.readOnlyRefused')) : t('command.gone'),
    document,
    write,
    writeAhead: (change, meanwhile) =>
      showAhead((now) => now && patched(now, change(now) ?? {}).record, write(change, meanwhile)),
  }
}
