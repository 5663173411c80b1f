import './principles.css'
import { type DragEvent, useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { IconButton } from '#renderer/kit/buttons/IconButton.tsx'
import { WritingDialog } from '#renderer/kit/dialogs/WritingDialog.tsx'
import { useMergedDraft } from '#renderer/kit/drafts/useMergedDraft.ts'
import { TextInput } from '#renderer/kit/fields/TextInput.tsx'
import { CaretIcon, CloseIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { PrincipleGroup } from '#renderer/model/kinds/principle.ts'
import { movedTo } from '#renderer/model/lists/movedTo.ts'
import { isStanding } from '#renderer/model/principles/principleRefusal.ts'
import { usePrinciples } from '#renderer/records/principles/principlesContext.ts'
import { given } from '#shared/given.ts'

const ENTRIES = { groups: ({ id }: PrincipleGroup) => id }

/** Names and orders the groups under which the open scope files its principles. */
export function GroupsDialog({ onClose }: { readonly onClose: () => void }) {
  const { t } = useStrings()
  const { here, makeId, own, setGroups } = usePrinciples()
  const held = own(here)
  const { draft, round, write, over } = useMergedDraft({ groups: held.groups }, ENTRIES)
  const { groups } = draft
  const [dragged, drag] = useState<number>()
  const set = (next: readonly PrincipleGroup[]) => write({ groups: next })
  const move = (from: number, to: number) => set(movedTo(groups, from, to))

  function save() {
    const merged = over({ groups: own(here).groups })
    if (merged && setGroups(merged.groups.filter(({ name }) => name.trim() !== ''))) onClose()
  }

  return (
    <WritingDialog
      size="m"
      title={t('principles.groupsTitle')}
      error={round > 0 ? t('kit.draft.changedMeanwhile') : undefined}
      onClose={onClose}
      onSubmit={save}
      outcome={{ label: t('principles.save'), type: 'submit' }}
    >
      <p>{t('principles.groupsIntro')}</p>
      <ul className="principles-groups">
        {groups.map((group, at) => (
          <GroupRow
            key={group.id}
            group={group}
            count={
              held.principles.filter((each) => isStanding(each) && each.groups.includes(group.id)).length
            }
            onChange={(next) => set(groups.with(at, next))}
            onRemove={() => set(groups.toSpliced(at, 1))}
            onUp={at > 0 ? () => move(at, at - 1) : undefined}
            onDown={at < groups.length - 1 ? () => move(at, at + 1) : undefined}
            onDrag={() => drag(at)}
            onDrop={() => {
              if (dragged !== undefined) move(dragged, at)
              drag(undefined)
            }}
          />
        ))}
      </ul>
      <Button size="small" onClick={() => set([...groups, { id: makeId('pg'), name: '' }])}>
        {t('principles.groupAdd')}
      </Button>
    </WritingDialog>
  )
}

interface GroupRowProps {
  readonly group: PrincipleGroup
  /** How many principles are filed under it. */
  readonly count: number
  readonly onChange: (group: PrincipleGroup) => void
  readonly onRemove: () => void
  readonly onUp: (() => void) | undefined
  readonly onDown: (() => void) | undefined
  readonly onDrag: () => void
  readonly onDrop: () => void
}

function GroupRow({ group, count, onChange, onRemove, onUp, onDown, onDrag, onDrop }: GroupRowProps) {
  const { t } = useStrings()
  const { name, description = '' } = group
  const allowDrop = (over: DragEvent) => over.preventDefault()
  return (
    <li onDragOver={allowDrop} onDrop={onDrop}>
      <TextInput
        aria-label={t('principles.groupName')}
        placeholder={t('principles.groupName')}
        autoFocus={name === ''}
        value={name}
        onChange={({ target }) => onChange({ ...group, name: target.value })}
      />
      {/* Only the words are dragged: in a field the pointer marks text. */}
      <small draggable onDragStart={onDrag}>
        {t('principles.groupCount', { count })}
      </small>
      <span>
        {onUp && (
          <IconButton size="small" label={t('principles.moveUp', { name })} onClick={onUp} data-up="">
            <CaretIcon />
          </IconButton>
        )}
        {onDown && (
          <IconButton size="small" label={t('principles.moveDown', { name })} onClick={onDown}>
            <CaretIcon />
          </IconButton>
        )}
        <IconButton size="small" label={t('principles.groupRemove', { name })} onClick={onRemove}>
          <CloseIcon size={12} />
        </IconButton>
      </span>
      <TextInput
        aria-label={t('principles.groupDescription')}
        placeholder={t('principles.groupDescription')}
        value={description}
        onChange={({ target }) => onChange(given({ ...group, description: target.value || undefined }))}
      />
    </li>
  )
}
