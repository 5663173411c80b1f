import { PickToAdd } from '#renderer/kit/fields/PickToAdd.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { HeldList } from '#renderer/kit/propertyRows/HeldList.tsx'
import type { Element } from '#renderer/model/kinds/element.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import { isScopeBelow } from '#renderer/model/kinds/scopePaths.ts'
import { unitsAbove } from '#renderer/model/organisation/units.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { isOwned, useInspected } from '../inspected.ts'

const isWithin = (path: string, domain: string) => path === domain || isScopeBelow(path, domain)

/** Which scopes below are to have a function, and which have taken it up. */
export function Domains() {
  const { t } = useStrings()
  const { moves } = useParts()
  const inspected = useInspected()
  const { actions, domains, element, on, readOnly, records } = inspected
  const owned = isOwned(inspected, 'scopes')
  const mayChange = !readOnly && !owned
  const handed = element.scopes ?? []
  const takers = on.takenUp.get(element.id) ?? []
  const above = handedAbove(records.elements, element.id)
  const asked = [...handed, ...(above?.scopes ?? [])]
  const open = (scope: string) => () => moves.go({ scope, page: 'home' })
  const write = (scopes: readonly string[]) =>
    actions.updateElement(element.id, { scopes: scopes.length > 0 ? scopes : undefined })
  const noteOf = (domain: string) => {
    if (!domains.known(domain)) return { note: t('sheet.domainUnknown'), warns: true }
    return takers.some((path) => isWithin(path, domain)) ? {} : { note: t('sheet.notStarted') }
  }
  const choices = domains.choices(element)
  return (
    <>
      <HeldList
        label={t('sheet.handedTo')}
        data-guide="sheet.domains"
        none={t(owned ? 'sheet.domainsThere' : 'sheet.domainsNone')}
        rows={handed.map((domain) => ({
          id: domain,
          name: domains.name(domain),
          ...noteOf(domain),
          onOpen: domains.known(domain) ? open(domain) : undefined,
          onTakeOff: mayChange ? () => write(handed.filter((each) => each !== domain)) : undefined,
        }))}
      >
        {above && (
          <p className="kit-held-note">
            {t('sheet.domainsThrough', {
              name: above.name,
              scopes: above.scopes.map(domains.name).join(', '),
            })}
          </p>
        )}
        {mayChange && (
          <PickToAdd
            label={t('sheet.domainsAdd')}
            field={t('sheet.domainsFind')}
            nothing={t('sheet.domainsNothing')}
            options={choices}
            disabled={choices.length === 0}
            onPick={(domain) => write([...handed, domain])}
          />
        )}
      </HeldList>
      <HeldList
        label={t('sheet.takenUpBy')}
        none={t('sheet.takenUpNobody')}
        rows={takers.map((path) => ({
          id: path,
          name: domains.name(path),
          onOpen: open(path),
          ...(!owned &&
            !asked.some((domain) => isWithin(path, domain)) && {
              note: t('sheet.takenUpUnasked'),
              warns: true,
            }),
        }))}
      />
    </>
  )
}

/** The nearest function above that was handed on, with all that lies in it. */
function handedAbove(
  elements: readonly Element[],
  id: string,
): { readonly name: string; readonly scopes: readonly string[] } | undefined {
  const held = recordsById(elements)
  const above = unitsAbove(elements, id).flatMap((each) => held.get(each) ?? [])
  const found = above.find(({ scopes = [] }) => scopes.length > 0)
  return found && { name: found.name, scopes: found.scopes ?? [] }
}
