import './plainFrame.css'
import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { WayIn } from '#renderer/shell/parts/appProps.ts'

/** Asks where work is to be kept, while that has to be said first. */
export function WaysIn({ ways }: { ways: readonly WayIn[] }) {
  const { t } = useStrings()
  return (
    <main className="ways-in">
      {ways.map(({ kind, introKey, labelKey, firstLabelKey = labelKey, required, onConnect }) => (
        <section key={kind}>
          {introKey && <p>{t(introKey)}</p>}
          <Button variant={required ? 'primary' : 'plain'} onClick={onConnect}>
            {t(firstLabelKey)}
          </Button>
        </section>
      ))}
    </main>
  )
}
