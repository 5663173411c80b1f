/*
 * Draws a table with one row for each kind of guidance: what it is, when to use it and an example,
 * with a note below on how they relate. It takes no props, so the empty page and the dialog of the
 * frame can both show it as it is.
 */
import './guidance.css'
import { useStrings } from '../language/useStrings.ts'

/**
 * Text keys in the order of the rows. Each use also serves as the React key of its row, so it must
 * be unique.
 */
const KINDS = [
  {
    use: 'guidance.which.principle',
    when: 'guidance.which.principleWhen',
    example: 'guidance.which.principleExample',
  },
  { use: 'guidance.which.topic', when: 'guidance.which.topicWhen', example: 'guidance.which.topicExample' },
  { use: 'guidance.which.block', when: 'guidance.which.blockWhen', example: 'guidance.which.blockExample' },
] as const

/** Tells principles, topics and building blocks apart. */
export function WhichOne() {
  const { t } = useStrings()
  return (
    <>
      <table className="kit-table">
        <thead>
          <tr>
            <th scope="col">{t('guidance.which.use')}</th>
            <th scope="col">{t('guidance.which.when')}</th>
            <th scope="col">{t('guidance.which.example')}</th>
          </tr>
        </thead>
        <tbody>
          {KINDS.map(({ use, when, example }) => (
            <tr key={use}>
              <th scope="row">{t(use)}</th>
              <td>{t(when)}</td>
              <td>{t(example)}</td>
            </tr>
          ))}
        </tbody>
      </table>
      <p className="kit-guidance__note">{t('guidance.which.relate')}</p>
    </>
  )
}
