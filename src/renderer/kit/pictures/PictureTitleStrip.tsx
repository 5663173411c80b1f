import './pictureTitleStrip.css'
import { useStrings } from '../language/useStrings.ts'

export interface PictureTitleStripProps {
  client: string
  title: string
  author?: string | undefined
  date: string
}

/** Along the foot of a laid-out page in its picture, as boards have it. */
export function PictureTitleStrip({ client, title, author, date }: PictureTitleStripProps) {
  const { t } = useStrings()
  return (
    <div className="kit-picture-strip">
      <Cell wide label={t('kit.picture.titleWord')} value={title} />
      <Cell label={t('kit.picture.client')} value={client} />
      {author && <Cell label={t('kit.picture.author')} value={author} />}
      <Cell label={t('kit.picture.date')} value={date} />
    </div>
  )
}

function Cell({ label, value, wide = false }: { label: string; value: string; wide?: boolean }) {
  return (
    <div className="kit-picture-strip__cell" data-wide={wide || undefined}>
      <span className="kit-picture-strip__label">{label}</span>
      <span className="kit-picture-strip__value">{value}</span>
    </div>
  )
}
