import './references.css'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { parseRef, refKindOf } from '#renderer/model/references/parseRef.ts'

import { useReferences } from './referencesContext.ts'

/** A reference within a text, drawn from its record as that stands now; `code` is what the “ref” fence holds. */
export function RefBlock({ code }: { code: string }) {
  const { t } = useStrings()
  const references = useReferences()
  if (!references) return <pre className="rec-ref-source">{code}</pre>

  const fields = parseRef(code)
  const kind = refKindOf(fields)
  const drawn = kind && references.draw(fields)
  if (drawn) return <div className="rec-ref">{drawn}</div>

  const what = kind ? `${kind}: ${fields.get(kind)}` : (code.trim().split('\n')[0] ?? '')
  return <p className="rec-ref-gone">{t('doc.refGone', { what })}</p>
}
