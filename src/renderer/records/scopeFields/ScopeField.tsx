import { SelectField } from '#renderer/kit/fields/SelectField.tsx'
import { withValue } from '#renderer/kit/fields/withValue.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { isWithinScope, ROOT_SCOPE, scopePathLabel, scopeSegments } from '#renderer/model/kinds/scopePaths.ts'
import type { ScopeSummary } from '#renderer/model/scopes/scopeSummary.ts'
import { flattenScopes } from '#renderer/model/treeIndex/scopeTree.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

interface ScopeFieldProps {
  readonly tree: ScopeSummary
  /** A path. */
  readonly value: string
  readonly onChange: (path: string) => void
  readonly label: string
  readonly hint?: string | undefined
  /** A scope is never filed under itself, nor under one below it. */
  readonly excluding?: string
}

/** Under which scope something is filed: it stays, or goes where the person may write. */
export function ScopeField({ tree, value, onChange, label, hint, excluding }: ScopeFieldProps) {
  const { t } = useStrings()
  const { writable } = useParts()
  const offered = flattenScopes(tree).filter(
    ({ path }) =>
      (path === value || writable(path)) && (excluding === undefined || !isWithinScope(path, excluding)),
  )
  return (
    <SelectField
      label={label}
      hint={hint}
      value={value}
      options={withValue(offered, value).map(({ path, name }) => ({
        value: path,
        label: indented(
          path,
          name || (path === ROOT_SCOPE ? t('common.organisation') : scopePathLabel(path)),
        ),
      }))}
      onChange={onChange}
    />
  )
}

const indented = (path: string, name: string) => `${'\u2003'.repeat(scopeSegments(path).length)}${name}`
