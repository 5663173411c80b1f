import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { PickToAdd } from '#renderer/kit/fields/PickToAdd.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import { HeldList } from '#renderer/kit/propertyRows/HeldList.tsx'
import { scopesServed, scopesWith, scopesWithout } from '#renderer/model/organisation/servedScopes.ts'
import { scopeTrail } from '#renderer/model/scopes/scopeTrail.ts'
import { scopeChoices } from '#renderer/records/scopeFields/scopeChoices.ts'
import { useScopeNames } from '#renderer/records/scopeFields/useScopeNames.ts'
import { useScopeUp } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { useUnit } from './unitContext.ts'
import { useFollowType } from './useFollowType.ts'

/** The scopes that the unit is there for. */
export function Serves() {
  const { t } = useStrings()
  const scope = useScopeUp()
  const { moves, tree } = useParts()
  const { unit, here, type, day, editable, update } = useUnit()
  const nameOfScope = useScopeNames()
  const followType = useFollowType(here.at, day)
  const filedIn = () => unit.ref ?? scope
  const served = scopesServed(unit, filedIn)
  const options = scopeChoices({ scopes: tree.index.scopes(), leave: served, nameOfScope })
  const serve = (path: string) => {
    if (update({ scopes: scopesWith(unit, path, filedIn) }) === undefined) return
    void followType(path, unit.unitTypeId)
  }
  const mayAdd = type?.spans || served.length === 0
  return (
    <PanelSection>
      <HeldList
        label={t('unit.serves')}
        none={editable ? undefined : t('unit.servesNone')}
        rows={served.map((path) => ({
          id: path,
          name: scopeTrail(path, nameOfScope),
          onOpen: () => moves.go({ scope: path, page: 'home' }),
          openTip: t('unit.servesOpen', { scope: nameOfScope(path) }),
          onTakeOff:
            editable && unit.scopes ? () => void update({ scopes: scopesWithout(unit, path) }) : undefined,
        }))}
      >
        {editable && mayAdd && (
          <PickToAdd
            label={t('unit.servesAdd')}
            field={t('common.pick.findScope')}
            nothing={t('common.pick.noScope')}
            options={options}
            disabled={options.length === 0}
            onPick={serve}
          />
        )}
        {editable && !mayAdd && <FieldText>{t('unit.servesOne', { type: type?.name ?? '' })}</FieldText>}
      </HeldList>
    </PanelSection>
  )
}
