import { Button } from '#renderer/kit/buttons/Button.tsx'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import type { ScopeSnapshot } from '#renderer/model/repositories/readScopes.ts'
import type { HomeFacts } from '#renderer/shell/frame/screenFacts.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { plural } from '#shared/words/translate.ts'

type Bands = NonNullable<HomeFacts['bands']>

/** Names the scopes that are there and would not read. */
export function unreadBand(unread: readonly string[], tryAgain: () => void, t: Translate): Bands {
  if (unread.length === 0) return []
  const keys = { one: 'org.unreadableOne', other: 'org.unreadableOther' }
  return [
    {
      id: 'unreadable',
      tone: 'finding',
      title: unread.includes(ROOT_SCOPE)
        ? t('org.unreadableRoot')
        : plural(t, keys, unread.length, { paths: unread.join(', ') }),
      action: (
        <Button size="small" onClick={tryAgain}>
          {t('common.tryAgain')}
        </Button>
      ),
    },
  ]
}

/** Says that parts of the home's own scope did not read, and leads to the way back. */
export function partlyReadBand(
  { unreadable = [], later }: Pick<ScopeSnapshot, 'later' | 'unreadable'>,
  { key, openHistory }: { readonly key: string; readonly openHistory: () => void },
  t: Translate,
): Bands {
  if (unreadable.length === 0) return []
  return [
    {
      id: 'partlyRead',
      tone: 'finding',
      title: t(later ? 'shell.unreadableLater' : key, { files: unreadable.join(', ') }),
      action: !later && (
        <Button size="small" onClick={openHistory}>
          {t('shell.putBackFromHistory')}
        </Button>
      ),
    },
  ]
}
