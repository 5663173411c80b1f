import { Fragment } from 'react'

import { QuietLink } from '../readerParts/QuietLink.tsx'

interface TrayProps {
  readonly none: string
  readonly some: string
  readonly records: readonly { readonly id: string; readonly name: string }[]
  readonly onPick: (id: string) => void
}

/** What the lanes do not show. */
export function Tray({ none, some, records, onPick }: TrayProps) {
  if (records.length === 0) return <p>{none}</p>
  return (
    <p>
      {some}{' '}
      {records.map(({ id, name }, at) => (
        <Fragment key={id}>
          {at > 0 && ', '}
          <QuietLink onPress={() => onPick(id)}>{name}</QuietLink>
        </Fragment>
      ))}
    </p>
  )
}
