/*
 * Draws the formatting buttons of an editor from the groups in TOOLS and carries out the one that
 * is pressed. A press reads the current text and selection, lets the tool work out the next state
 * and hands that to the editor to write. An attach button follows the groups when the open text
 * has attachments.
 */
import { Fragment, type KeyboardEvent, memo } from 'react'

import { IconButton } from '#renderer/kit/buttons/IconButton.tsx'
import { AttachIcon } from '#renderer/kit/icons/MarkdownIcons.tsx'
import { detectPlatform, formatChord } from '#renderer/kit/keys/chords.ts'
import { claimKey } from '#renderer/kit/keys/keyClaims.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { rovedIndex } from '#renderer/kit/tabs/rovedIndex.ts'

import { type OpenText, useOpenText } from './openText.ts'
import { type Tool, TOOLS } from './tools.tsx'

/**
 * Does nothing when now() has no state to give. The translated link words go to each tool alike,
 * and an edit without use for them ignores its second argument.
 */
export function useTool({ now, apply }: Pick<OpenText, 'now' | 'apply'>): (tool: Tool) => void {
  const { t } = useStrings()
  return ({ edit }) => {
    const state = now()
    if (state) apply(edit(state, t('md.linkWords')))
  }
}

/** The keyboard finds one way in; inside, arrows lead on. The text keeps the focus while a tool is pressed. */
export const MarkdownToolbar = memo(function MarkdownToolbar() {
  // Without props, memo keeps this from rendering along with its parent; a changed context value
  // still does.
  const { t, language } = useStrings()
  const text = useOpenText()
  const use = useTool(text)
  const size = text.variant === 'field' ? 'small' : 'normal'
  // The first tool alone has tabIndex 0, so the others are reached through here. The buttons are
  // looked up at each key press, which counts the attach button when it is there. A key that leads
  // nowhere is left unclaimed and keeps its usual effect.
  const rove = (key: KeyboardEvent) => {
    const buttons = [...key.currentTarget.querySelectorAll('button')]
    const reached = rovedIndex(key.key, buttons.indexOf(key.target as HTMLButtonElement), buttons.length)
    if (reached === undefined) return
    claimKey(key)
    buttons[reached]?.focus()
  }
  return (
    <div
      ref={text.toolbar}
      role="toolbar"
      aria-label={t('md.toolbar')}
      className="md-tools"
      onKeyDown={rove}
      onMouseDown={(press) => press.preventDefault()}
      // In a narrow field the keys lead to a second line of tools; afterwards the first is seen again.
      onBlur={({ currentTarget }) => {
        currentTarget.scrollTop = 0
      }}
    >
      {TOOLS.map((group, at) => (
        <Fragment key={at}>
          {at > 0 && <hr />}
          {group.map((tool) => {
            const word = t(tool.word)
            return (
              <IconButton
                key={tool.word}
                size={size}
                label={word}
                tip={tool.chord && `${word} (${formatChord(tool.chord, detectPlatform(), language)})`}
                tabIndex={tool === TOOLS[0]?.[0] ? 0 : -1}
                onClick={() => use(tool)}
              >
                {tool.mark}
              </IconButton>
            )
          })}
        </Fragment>
      ))}
      {text.attachments && (
        <>
          <hr />
          <IconButton size={size} label={t('md.attach')} tabIndex={-1} onClick={text.chooseFiles}>
            <AttachIcon />
          </IconButton>
        </>
      )}
    </div>
  )
})
