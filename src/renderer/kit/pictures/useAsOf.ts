import './asOf.css'
import { useStrings } from '../language/useStrings.ts'
import { nameAsOf } from './nameAsOf.ts'

/** Has a page of another day say so in its picture and on paper; spread on what is pictured. */
export function useAsOf(name: string, day: string, today: string): { readonly 'data-as-of'?: string } {
  const words = useStrings()
  return day === today ? {} : { 'data-as-of': nameAsOf(name, { day, today }, words) }
}
