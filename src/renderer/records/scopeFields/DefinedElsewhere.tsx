import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'

export interface DefiningScope {
  /** The name of the scope that defines it. */
  readonly label: string
  readonly onOpen?: (() => void) | undefined
  /** Given where the copy in this scope is out of date. */
  readonly onTakeOver?: (() => void) | undefined
  /** Given where only copies of it are left. */
  readonly onDefine?: (() => void) | undefined
}

interface DefinedElsewhereProps {
  readonly owner: DefiningScope
  readonly readOnly: boolean
}

/** Says of an element that this scope does not define who does, with the way there. */
export function DefinedElsewhere({ owner, readOnly }: DefinedElsewhereProps) {
  const { t } = useStrings()
  const { label: scope, onOpen, onTakeOver, onDefine } = owner
  return (
    <span>
      {onDefine ? `${t('library.nobodyDefines')}.` : t('standIn.definedIn', { scope })}
      {onOpen && (
        <>
          {' '}
          <PanelLink onPress={onOpen}>{t('standIn.open', { scope })}</PanelLink>
        </>
      )}
      {onTakeOver && !readOnly && (
        <>
          {' '}
          <PanelLink onPress={onTakeOver}>{t('standIn.takeOver')}</PanelLink>
        </>
      )}
      {onDefine && !readOnly && (
        <>
          {' '}
          <PanelLink onPress={onDefine}>{t('library.own')}</PanelLink>
        </>
      )}
    </span>
  )
}
