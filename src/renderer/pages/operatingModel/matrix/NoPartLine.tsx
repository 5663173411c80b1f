/*
 * Tells in one line which roles have no part in the rows shown, and offers a menu that adds one of
 * them as a column unless the page is read-only.
 */
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { MenuButton } from '#renderer/kit/surfaces/MenuButton.tsx'
import type { Role } from '#renderer/model/kinds/role.ts'
import { plural } from '#shared/words/translate.ts'

import { useOperating } from '../operatingParts.ts'

const NAMED = 3

const FOLDED = { one: 'operating.noPartLineOne', other: 'operating.noPartLine' }
const SHOWN = { one: 'operating.noPartShownOne', other: 'operating.noPartShown' }

interface NoPartLineProps {
  readonly roles: readonly Role[]
  /** Their columns stand folded into one. */
  readonly folded: boolean
  readonly onAdd: (role: string) => void
}

/** Names the roles that the rows shown leave out, and brings them in. */
export function NoPartLine({ roles, folded, onAdd }: NoPartLineProps) {
  const { t } = useStrings()
  const { readOnly } = useOperating()
  // With nobody left out there is neither a line nor a menu.
  if (roles.length === 0) return null
  const names = roles.slice(0, NAMED).map(({ name }) => name)
  // Five roles give three names and a remainder of 2; with three or fewer the remainder is 0 and
  // its text stays empty. The menu still lists all of them.
  const more = roles.length - names.length
  return (
    <p className="operating-quiet">
      {plural(t, folded ? FOLDED : SHOWN, roles.length, {
        names: names.join(', '),
        more: more > 0 ? t('operating.andMore', { count: more }) : '',
      })}
      {!readOnly && (
        <MenuButton
          variant="quiet"
          size="small"
          label={t('operating.addColumn')}
          items={roles.map(({ id, name }) => ({ label: name, onSelect: () => onAdd(id) }))}
        />
      )}
    </p>
  )
}
