import { dayOfMoment } from '#renderer/model/kinds/storedDays.ts'
import type { HistoryEntry } from '#renderer/model/repositories/repositories.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'
import { tellFailure } from '#renderer/shell/workingFiles/tellFailure.ts'
import { labelSlug } from '#shared/files/labelSlug.ts'

/** Hands the person what an entry kept of files that did not read; absent where none is kept. */
export function useSaveUnread(scopeName: string): ((entry: HistoryEntry) => void) | undefined {
  const { documents, repositories } = useShell()
  const { s, toasts } = useParts().services
  const { notify } = toasts
  const { history } = repositories
  if (!history.unreadAt) return undefined

  async function save(entry: HistoryEntry) {
    const content = await history.unreadAt?.(entry.scope, entry.id)
    if (!content) return 'gone'
    const { text, mediaType } = content
    return documents.save({ name: unreadName(scopeName, entry, content.extension), mediaType, text })
  }
  return (entry) =>
    void save(entry).then(
      (outcome) => {
        if (outcome === 'gone') notify(s('history.gone'), 'warning')
        else if (outcome !== 'cancelled') notify(s('history.savedUnread'), 'success')
      },
      (cause: unknown) => tellFailure(cause, 'shell.saveFileFailed', { notify, s }),
    )
}

/** Of letters, digits and "-" alone, since the name of a scope and what a source answers may hold anything. */
export function unreadName(scope: string, { at }: Pick<HistoryEntry, 'at'>, extension: string): string {
  const name = [labelSlug(scope), dayOfMoment(at)].filter(Boolean).join('-')
  return `${name}.${extension.replaceAll(/[^A-Za-z0-9]/g, '') || 'txt'}`
}
