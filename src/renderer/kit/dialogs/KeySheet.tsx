import { Fragment } from 'react'

import { Dialog } from './Dialog.tsx'

interface KeySheetGroup {
  title: string
  /** Each key is a chord, written for this platform. */
  rows: readonly { label: string; keys: readonly string[] }[]
}

export interface KeySheetProps {
  open: boolean
  onClose: () => void
  title: string
  closeLabel: string
  /** Stands between two keys that do the same. */
  orWord: string
  groups: readonly KeySheetGroup[]
}

export function KeySheet({ open, onClose, title, closeLabel, orWord, groups }: KeySheetProps) {
  return (
    <Dialog
      open={open}
      size="l"
      title={title}
      onClose={onClose}
      actions={{ cancel: { label: closeLabel, onClick: onClose } }}
    >
      {/* A long sheet is read by scrolling, so the keyboard must reach it. */}
      <div className="kit-sheet" role="group" aria-label={title} tabIndex={0}>
        {groups
          .filter(({ rows }) => rows.length > 0)
          .map((group) => (
            <section key={group.title}>
              <h3>{group.title}</h3>
              {group.rows.map(({ label, keys }) => (
                <p key={label} className="kit-sheet__row">
                  <span>{label}</span>
                  <span>
                    {keys.map((key, index) => (
                      <Fragment key={key}>
                        {index > 0 && ` ${orWord} `}
                        <kbd className="kit-frame__kbd">{key}</kbd>
                      </Fragment>
                    ))}
                  </span>
                </p>
              ))}
            </section>
          ))}
      </div>
    </Dialog>
  )
}
