import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'

interface DefinedElsewhereProps {
  /** The name of the scope that defines it. */
  readonly scope: string
  readonly onOpen?: (() => void) | undefined
  /** Given where the copy in this scope is out of date. */
  readonly onTakeOver?: (() => void) | undefined
}

/** Says of an element that another scope defines it, with the way there. */
export function DefinedElsewhere({ scope, onOpen, onTakeOver }: DefinedElsewhereProps) {
  const { t } = useStrings()
  return (
    <span>
      {t('standIn.definedIn', { scope })}
      {onOpen && (
        <>
          {' '}
          <PanelLink onPress={onOpen}>{t('standIn.open', { scope })}</PanelLink>
        </>
      )}
      {onTakeOver && (
        <>
          {' '}
          <PanelLink onPress={onTakeOver}>{t('standIn.takeOver')}</PanelLink>
        </>
      )}
    </span>
  )
}
