/*
 * Shows the groups and rows as a tree that can be searched, and turns a chosen node into a look.
 * What is selected is read from the shown matrix, while the search text and the opened nodes live
 * only here.
 */
import { useState } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { FindField } from '#renderer/kit/list/FindField.tsx'
import { toggled } from '#renderer/model/lists/toggled.ts'
import { TreeList } from '#renderer/records/treeList/TreeList.tsx'

import { useLook } from '../look.ts'
import { useOperating } from '../operatingParts.ts'
import { lookAtNode, nodeShown, partNode, partNodes } from './partNodes.ts'
import type { ShownMatrix } from './shownMatrix.ts'

/** Chooses the group or the row that the matrix shows. */
export function PartsTree({ shown }: { readonly shown: ShownMatrix }) {
  const { t } = useStrings()
  const { model } = useOperating()
  const [, setLook] = useLook()
  const [find, setFind] = useState('')
  const { parts, part, unit } = shown
  // Read on the first render only: the group shown at that moment starts open. A part chosen later
  // by other means does not open its node.
  const [opened, setOpened] = useState<ReadonlySet<string>>(
    new Set(part === undefined ? [] : [partNode(part)]),
  )
  const nodes = partNodes(shown, model, find, t)

  function turn(id: string, isOpen: boolean) {
    setOpened(toggled(opened, id, isOpen))
  }
  function select(id: string) {
    setLook(lookAtNode(id, parts, unit?.id))
    // Choosing a node also opens it, and choosing it again leaves it open. Ids that are not among
    // the current nodes are not remembered.
    if (nodes.some((node) => node.id === id)) turn(id, true)
  }
  // While there is text to find, every node counts as open whatever the opened set says. Once the
  // field is blank again, that set decides.
  return (
    <div className="operating-parts">
      <FindField label={t('operating.findResponsibility')} value={find} onChange={setFind} />
      <TreeList
        label={t('operating.tabRaci')}
        className="operating-tree"
        nodes={nodes}
        selected={nodeShown(shown)}
        onSelect={select}
        // What a find leaves is there to be seen.
        isOpen={(id) => find.trim() !== '' || opened.has(id)}
        onTurn={turn}
        data-guide="operating.raciTree"
      />
    </div>
  )
}
