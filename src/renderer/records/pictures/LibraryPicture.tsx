import './pictures.css'
import '#renderer/kit/dialogs/dialogs.css'
import Modal from '@mui/material/Modal'
import { type CSSProperties, useRef, useState } from 'react'

import { pressStaysHere } from '#renderer/kit/floating/pressStaysHere.ts'
import { keyClaimed } from '#renderer/kit/keys/keyClaims.ts'
import type { ImageEntry } from '#renderer/model/pictures/pictureEntry.ts'

import { usePicture } from './usePicture.ts'

const UNSIZED = { width: 640, height: 480 }

/** A picture inside a text, which a press shows at its own size. */
export function LibraryPicture({ entry, alt }: { entry: ImageEntry; alt: string }) {
  const place = useRef<HTMLButtonElement>(null)
  const { address: had, failed } = usePicture(entry, place)
  // What came may be no picture after all.
  const [unread, setUnread] = useState<string>()
  const address = had === unread ? undefined : had
  const [enlarged, setEnlarged] = useState(false)
  const { width, height } = entry.width > 0 && entry.height > 0 ? entry : UNSIZED
  const label = alt || entry.name

  return (
    <>
      <button
        ref={place}
        type="button"
        className="rec-picture"
        style={{ '--picture-width': width, '--picture-height': height } as CSSProperties}
        aria-label={label}
        aria-haspopup="dialog"
        disabled={address === undefined}
        data-picture={entry.name}
        data-failed={failed || (had !== undefined && had === unread) || undefined}
        onClick={() => setEnlarged(true)}
      >
        {address === undefined ? label : <img src={address} alt={alt} onError={() => setUnread(address)} />}
      </button>
      {enlarged && address !== undefined && (
        <Enlarged address={address} label={label} onClose={() => setEnlarged(false)} />
      )}
    </>
  )
}

const COVER = { className: 'kit-dialog__scrim', transitionDuration: 0, 'data-cover': true }

interface EnlargedProps {
  address: string
  label: string
  onClose: () => void
}

function Enlarged({ address, label, onClose }: EnlargedProps) {
  return (
    <Modal
      open
      className="kit-modal"
      onClose={(asked: Event) => {
        if (!keyClaimed(asked)) onClose()
      }}
      slotProps={{ root: pressStaysHere, backdrop: COVER }}
    >
      <div role="dialog" aria-modal aria-label={label} className="rec-picture-enlarged" onClick={onClose}>
        <img src={address} alt={label} />
      </div>
    </Modal>
  )
}
