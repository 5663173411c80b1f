/*
 * Gathers the text box, the view, the files and the open panels of an editor into the one object
 * its tools read from the context. The object leaves out the text itself, so typing doesn't renew
 * it as long as the box stays the same. Tools ask now() for the current text when they act.
 */
import { type RefObject, useMemo, useRef, useState } from 'react'

import { useAttachments } from '#renderer/records/documents/AttachmentsProvider.ts'
import { usePictureKeeper } from '#renderer/records/documents/pictureKeeper.ts'

import type { MarkdownEditorProps } from './MarkdownEditor.tsx'
import type { OpenText, TextBox } from './openText.ts'
import { useEditorView } from './useEditorView.ts'

interface Places {
  readonly root: RefObject<HTMLElement | null>
  /** Through which the person chooses files. */
  readonly fileInput: RefObject<HTMLInputElement | null>
}

/** What the tools around a text ask of its editor. */
export function useMarkdownText(
  {
    variant = 'field',
    disabled = false,
    renderPreview,
    shownAs,
    template,
    attachable = true,
    takesPictures = false,
  }: MarkdownEditorProps,
  box: TextBox,
  { root, fileInput }: Places,
): OpenText {
  const preview = useRef<HTMLDivElement>(null)
  const toolbar = useRef<HTMLDivElement>(null)
  // Both hooks run whatever the props say, because React needs the same hooks in each render. The
  // props are applied to their results below.
  const kept = useAttachments()
  const keeper = usePictureKeeper()
  const [picturesShown, showPictures] = useState(false)
  const [guideShown, showGuide] = useState(false)
  const { view, choose, hasRoomBeside } = useEditorView(root, {
    isPane: variant === 'pane',
    hasPreview: renderPreview !== undefined,
    disabled,
    shownAs,
  })
  const attachments = attachable ? kept : undefined
  const pictures = takesPictures ? keeper : undefined
  // Taken apart into two strings, so that a caller's new template object with the same words
  // doesn't renew the whole value.
  const { label, text } = template ?? {}
  // The refs made here and the state setters are stable and need no entry in the list. Anything
  // else added to the object does, or the tools keep seeing its old value.
  return useMemo(
    () => ({
      ...box,
      variant,
      isWriting: !disabled && view !== 'preview',
      view,
      choose,
      hasRoomBeside,
      preview,
      toolbar,
      template: label !== undefined && text !== undefined ? { label, text } : undefined,
      attachments,
      // The input is rendered only with attachments in an enabled editor; without it this does
      // nothing.
      chooseFiles: () => fileInput.current?.click(),
      pictures,
      picturesShown,
      showPictures,
      guideShown,
      showGuide,
    }),
    [
      box,
      variant,
      disabled,
      view,
      choose,
      hasRoomBeside,
      label,
      text,
      attachments,
      fileInput,
      pictures,
      picturesShown,
      guideShown,
    ],
  )
}
