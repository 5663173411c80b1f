import { type ReactNode, useRef } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import { useClamp } from '#renderer/kit/propertyRows/useClamp.ts'

/** A long text that shows its beginning until somebody reads on, by the pointer or by the keys. */
export function Clamped({ children }: { readonly children: ReactNode }) {
  const { t } = useStrings()
  const around = useRef<HTMLDivElement>(null)
  const { box, cut, all, toggle } = useClamp(children)

  function fold() {
    toggle()
    if (all) around.current?.scrollIntoView({ block: 'nearest' })
  }
  return (
    <div ref={around}>
      <div
        ref={box}
        className="operating-clamped"
        data-all={all || undefined}
        data-cut={(cut && !all) || undefined}
        onFocus={() => cut && !all && toggle()}
      >
        {children}
      </div>
      {cut && (
        <PanelLink onPress={fold}>{t(all ? 'kit.property.showLess' : 'kit.property.showAll')}</PanelLink>
      )}
    </div>
  )
}
