import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PickerAt } from '#renderer/kit/picker/PickerAt.tsx'

import { type AskedTechnology, useLandscape } from '../landscapeParts.ts'

const OFFERED_AT_ONCE = 12

/** Names a new platform or service, or brings one in that another scope keeps. */
export function AddTechnology({ asked }: { readonly asked: AskedTechnology }) {
  const { t } = useStrings()
  const { ask, elsewhere, isHeld, onAdd, onBring } = useLandscape()
  const { at, ...seed } = asked
  const options = elsewhere
    .filter(({ id, kind }) => kind === seed.kind && !isHeld(id))
    .map(({ id, name, where }) => ({
      id,
      label: name,
      detail: where,
      group: t('landscape.addElsewhere'),
    }))
  return (
    <PickerAt
      open
      at={at}
      label={t(seed.kind === 'platform' ? 'landscape.addPlatform' : 'landscape.addService')}
      placeholder={t('landscape.addHint')}
      options={options}
      recent={options.length > 0 ? options.slice(0, OFFERED_AT_ONCE) : undefined}
      createLabel={(name) => t('landscape.addHere', { name })}
      onCreate={(name) => onAdd({ ...seed, name })}
      onPick={({ id }) => onBring(id)}
      onClose={() => ask?.()}
    />
  )
}
