import { type CSSProperties, useId } from 'react'

import { IconButton } from '#renderer/kit/buttons/IconButton.tsx'
import { OutlineIcon } from '#renderer/kit/icons/MarkdownIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Menu } from '#renderer/kit/surfaces/Menu.tsx'
import { useAnchored } from '#renderer/kit/surfaces/useAnchored.ts'
import { type Heading, headingsAt } from '#renderer/model/documents/headings.ts'
import { drawnHeading } from '#renderer/records/documents/drawnHeading.ts'

import { caretRect } from './caretRect.ts'
import { useOpenText } from './openText.ts'

const ROOM_ABOVE_PX = 12

/** Leads to the headings of a text, and to the same ones in its preview. */
export function OutlineMenu() {
  const { t } = useStrings()
  const id = useId()
  const { area, preview } = useOpenText()
  const { anchor, setAnchor, open, toggle, close } = useAnchored()

  const headings = open ? headingsAt(area.current?.value) : []
  const current = headingOfCaret(headings, area.current?.selectionStart ?? 0)
  const goTo = (index: number) => {
    const { at } = headings[index]!
    // The menu that is closing still holds the focus.
    setTimeout(() => {
      if (area.current) showCaret(area.current, at)
      if (preview.current) drawnHeading(preview.current, headings, index)?.scrollIntoView({ block: 'start' })
    })
  }
  return (
    <>
      <IconButton
        id={id}
        ref={setAnchor}
        label={t('md.outline')}
        aria-haspopup="menu"
        aria-expanded={open}
        onClick={toggle}
      >
        <OutlineIcon />
      </IconButton>
      <Menu
        open={open}
        anchorEl={anchor}
        label={t('md.outline')}
        onClose={close}
        items={headings.map(({ level, text }, index) => ({
          label: (
            <span className="md-outlined" style={{ '--level': level - 1 } as CSSProperties}>
              {text}
            </span>
          ),
          checked: index === current,
          radio: true,
          onSelect: () => goTo(index),
        }))}
      />
    </>
  )
}

/** The last heading that begins at the caret or before it; -1 above the first. */
function headingOfCaret(headings: readonly Pick<Heading, 'at'>[], caret: number): number {
  return headings.findLastIndex(({ at }) => at <= caret)
}

/** Puts the caret at a place, and that place near the top of what is seen. */
function showCaret(area: HTMLTextAreaElement, at: number) {
  area.setSelectionRange(at, at)
  if (area.offsetParent === null) return
  // Brings the caret into view, also where the page around the text area scrolls.
  area.focus()
  const top = caretRect(area, at).top - area.getBoundingClientRect().top + area.scrollTop
  area.scrollTop = top - ROOM_ABOVE_PX
}
