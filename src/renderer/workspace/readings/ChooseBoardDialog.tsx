import { Dialog } from '#renderer/kit/dialogs/Dialog.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { List } from '#renderer/kit/list/List.tsx'
import { formatDay } from '#renderer/model/days/dayWords.ts'

import { useWorkspace } from '../workspaceParts.ts'

/** Asks on which board to show an element that several draw. */
export function ChooseBoardDialog() {
  const { t, language } = useStrings()
  const { choice, choose, dismiss } = useWorkspace().showElement
  if (!choice) return null
  const rows = choice.boards.map(({ id, name, asOf }) => ({
    id,
    text: name,
    fact: asOf && t('shell.chooseBoardAsOf', { day: formatDay(asOf, language) }),
    attributes: { 'data-testid': `choose-board-${id}` },
  }))
  return (
    <Dialog
      open
      size="s"
      title={t('shell.chooseBoard')}
      onClose={dismiss}
      actions={{ cancel: { label: t('common.cancel'), onClick: dismiss } }}
    >
      <p>{t('shell.chooseBoardHint', { name: choice.name })}</p>
      <List doors label={t('shell.chooseBoard')} groups={[{ id: '', label: '', rows }]} onOpen={choose} />
    </Dialog>
  )
}
