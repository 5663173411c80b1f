import './asOf.css'
import { formatDay } from '#renderer/model/days/dayWords.ts'

import { useStrings } from '../language/useStrings.ts'

/** Has a page of another day say so in its picture and on paper; spread on what is pictured. */
export function useAsOf(name: string, day: string, today: string): { readonly 'data-as-of'?: string } {
  const { t, language } = useStrings()
  if (day === today) return {}
  return { 'data-as-of': `${name} · ${t('export.asOf', { date: formatDay(day, language) })}` }
}
