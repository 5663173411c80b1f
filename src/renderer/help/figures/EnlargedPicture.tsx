import '#renderer/kit/buttons/buttons.css'
import { type ComponentType, useLayoutEffect, useRef, useState } from 'react'

import type { Translate } from '#shared/words/interpolate.ts'

const WINDOW_SHARE = 0.92
const BORDERS = 2

interface EnlargedPictureProps {
  Picture: ComponentType
  caption: string
  t: Translate
  width: number
  onClose: () => void
}

/** The whole picture over the page, as large as the window lets it be. */
export function EnlargedPicture({ Picture, caption, t, width, onClose }: EnlargedPictureProps) {
  const view = useRef<HTMLDialogElement>(null)
  const picture = useRef<HTMLDivElement>(null)
  const foot = useRef<HTMLElement>(null)
  const [{ scale, pans }, setFit] = useState({ scale: 1, pans: false })

  useLayoutEffect(() => {
    const dialog = view.current
    if (!dialog) return undefined
    const fit = () => {
      const { across, down } = roomIn(dialog, foot.current?.offsetHeight ?? 0)
      // At its own size, whatever the picture is enlarged to just now.
      const height = (picture.current?.offsetHeight ?? 0) || 1
      const fits = across >= width
      setFit({ pans: !fits, scale: fits && down > 0 ? Math.min(across / width, down / height) : 1 })
    }
    dialog.showModal()
    fit()
    window.addEventListener('resize', fit)
    return () => window.removeEventListener('resize', fit)
  }, [width])

  return (
    <dialog
      ref={view}
      className="help-enlarged"
      aria-label={caption}
      onClose={onClose}
      onClick={(click) => {
        if (click.target === view.current) view.current.close()
      }}
    >
      <div
        className="help-enlarged__picture"
        {...(pans && { tabIndex: 0, role: 'group', 'aria-label': caption })}
      >
        <div aria-hidden inert style={{ zoom: scale }}>
          <div ref={picture} className="help-picture" style={{ width }}>
            <Picture />
          </div>
        </div>
      </div>
      <footer ref={foot}>
        <span>{caption}</span>
        <button
          type="button"
          className="kit-button"
          data-variant="plain"
          onClick={() => view.current?.close()}
        >
          {t('help.close')}
        </button>
      </footer>
    </dialog>
  )
}

function roomIn(dialog: HTMLElement, foot: number): { across: number; down: number } {
  const style = getComputedStyle(dialog)
  const sum = (...sizes: string[]) => sizes.reduce((all, size) => all + (Number.parseFloat(size) || 0), 0)
  const { paddingLeft, paddingRight, borderLeftWidth, borderRightWidth } = style
  const { paddingTop, paddingBottom, borderTopWidth, borderBottomWidth, rowGap } = style
  return {
    across:
      innerWidth * WINDOW_SHARE - sum(paddingLeft, paddingRight, borderLeftWidth, borderRightWidth) - BORDERS,
    down:
      innerHeight * WINDOW_SHARE -
      sum(paddingTop, paddingBottom, borderTopWidth, borderBottomWidth, rowGap) -
      foot -
      BORDERS,
  }
}
