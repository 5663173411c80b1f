import { type ClipboardEvent, type DragEvent, useState } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { attachmentMarkdown } from '#renderer/model/documents/attachmentText.ts'
import { pictureMarkdown } from '#renderer/model/documents/imagesUsedIn.ts'
import { usePictureScope } from '#renderer/records/pictures/picturesContext.ts'

import type { OpenText } from '../editor/openText.ts'
import { linkOnPaste } from '../writing/links.ts'
import { captionOf, fileWords } from './fileWords.ts'
import { linksArriving } from './linksArriving.ts'

/** What an editor says of the files that are coming in. */
export interface Said {
  readonly words: string
  readonly isRefusal: boolean
}

const MEBIBYTE = 1024 * 1024

/** Takes pictures and other files into a text, each as a link. */
export function useFilesComing(text: OpenText) {
  const { t, language } = useStrings()
  const scope = usePictureScope()
  const [said, say] = useState<Said>()
  const [isDropping, setDropping] = useState(false)
  const { attachments, pictures } = text

  const isPicture = (file: File) => pictures !== undefined && file.type.startsWith('image/')
  const takes = (file: File) => attachments !== undefined || isPicture(file)
  const refuse = (words: string) => say({ words, isRefusal: true })
  /** What was refused stays said until there is something else to say. */
  const sayNothing = () => say((now) => (now?.isRefusal ? now : undefined))

  async function attached(file: File): Promise<string | undefined> {
    const { maxBytes = Infinity } = attachments!
    if (file.size > maxBytes) {
      refuse(t('md.attachmentTooLarge', { file: file.name, size: Math.round(maxBytes / MEBIBYTE) }))
      return undefined
    }
    say({ words: t('md.attaching', { file: file.name }), isRefusal: false })
    try {
      const kept = await attachments!.add(file, scope)
      if (typeof kept === 'object') refuse(kept.refused)
      else sayNothing()
      return typeof kept === 'string' ? attachmentMarkdown(kept, fileWords(file, t, language)) : undefined
    } catch {
      refuse(t('md.attachmentFailed', { file: file.name }))
      return undefined
    }
  }

  async function pictured(file: File): Promise<string | undefined> {
    say({ words: t('md.attaching', { file: file.name }), isRefusal: false })
    const name = await pictures!.add(file)
    sayNothing()
    return name === undefined ? undefined : pictureMarkdown(name, captionOf(file.name))
  }

  /** One after another, so that their links stand in the order of the files. */
  async function take(files: readonly File[]): Promise<void> {
    const arrive = linksArriving(text)
    for (const file of files.filter(takes)) {
      const link = await (isPicture(file) ? pictured(file) : attached(file))
      if (link !== undefined) arrive(link)
    }
  }

  function takeFrom(event: ClipboardEvent | DragEvent, { files }: DataTransfer) {
    const taken = [...files].filter(takes)
    if (taken.length === 0) return
    event.preventDefault()
    void take(taken)
  }

  return {
    said,
    isDropping,
    take: (files: readonly File[]) => void take(files),
    handlers: {
      onPaste(paste: ClipboardEvent) {
        const words = paste.clipboardData.getData('text/plain')
        if (words === '') return takeFrom(paste, paste.clipboardData)
        const state = text.now()
        const linked = state && linkOnPaste(state, words)
        if (!linked) return
        paste.preventDefault()
        text.apply(linked)
      },
      onDragOver(drag: DragEvent) {
        if (!(attachments ?? pictures) || !drag.dataTransfer.types.includes('Files')) return
        drag.preventDefault()
        setDropping(true)
      },
      onDragLeave: () => setDropping(false),
      onDrop(drop: DragEvent) {
        setDropping(false)
        takeFrom(drop, drop.dataTransfer)
      },
    },
  }
}
