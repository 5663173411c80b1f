import type { TextBox } from '../editor/openText.ts'
import { insertBlock } from '../writing/blocks.ts'

/**
 * Writes links that come in while a person goes on writing, each behind the selection and the links before it.
 * Selected words stay selected.
 */
export function linksArriving({ now, apply }: Pick<TextBox, 'now' | 'apply'>): (link: string) => void {
  let arrived = ''
  return (link) => {
    const state = now()
    if (!state) return

    const { text, start, end } = state
    const at = text.startsWith(arrived, end) ? end + arrived.length : end
    const written = insertBlock({ text, start: at, end: at }, link)
    arrived = written.text.slice(end, written.start)
    apply(start === end ? written : { text: written.text, start, end }, { quiet: true })
  }
}
