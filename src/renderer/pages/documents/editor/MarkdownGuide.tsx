/*
 * Draws a table that sets samples of Markdown beside their translated explanations. The rows come
 * from a fixed list, and those that need pictures or attachments are left out when the open text
 * has none. It takes that text from the context, so it can only be rendered inside an editor.
 */
import { useStrings } from '#renderer/kit/language/useStrings.ts'

import { useOpenText } from './openText.ts'

/**
 * Both words are also keys of the open text, so a row's need is looked up directly as text[needs].
 */
type Needs = 'pictures' | 'attachments'

const FENCE = '```'
/**
 * The second entry is also the React key of its row, so no two samples may share one. A row
 * without a third entry is shown in every editor.
 */
const SAMPLES: readonly (readonly [sample: string, word: string, needs?: Needs])[] = [
  ['/', 'md.helpSlash'],
  ['[[ or @', 'md.helpRefer'],
  ['# Title\n## Section\n### Heading', 'docHelp.heading'],
  ['**bold**  _italic_', 'docHelp.emphasis'],
  ['- item\n1. step', 'docHelp.lists'],
  ['- [ ] to do\n- [x] done', 'docHelp.tasks'],
  ['[[Order Management]]', 'docHelp.elementLink'],
  ['[text](https://example.org)', 'docHelp.link'],
  ['![caption](image:file.png)', 'docHelp.image', 'pictures'],
  ['[report.pdf](attachment:…)', 'md.helpAttachment', 'attachments'],
  ['![caption](view:id)', 'docHelp.view'],
  ['| a | b |\n|---|---|\n| 1 | 2 |', 'docHelp.table'],
  ['> quoted', 'docHelp.quote'],
  [`\`code\`\n${FENCE}\nblock\n${FENCE}`, 'docHelp.code'],
  [`${FENCE}mermaid\nflowchart LR\n  A --> B\n${FENCE}`, 'docHelp.mermaid'],
  [`${FENCE}business-case\n…\n${FENCE}`, 'docHelp.businessCase'],
  ['---', 'docHelp.rule'],
]

/** How each thing is written in Markdown. */
export function MarkdownGuide() {
  const { t } = useStrings()
  const text = useOpenText()
  return (
    <div className="md-guide">
      <table>
        <tbody>
          {SAMPLES.filter(([, , needs]) => !needs || text[needs]).map(([sample, word]) => (
            <tr key={word}>
              <td>
                <pre>{sample}</pre>
              </td>
              <td>{t(word)}</td>
            </tr>
          ))}
        </tbody>
      </table>
      <p>
        {text.pictures && `${t('docHelp.imagesNote')} `}
        {t('docHelp.htmlNote')}
      </p>
    </div>
  )
}
