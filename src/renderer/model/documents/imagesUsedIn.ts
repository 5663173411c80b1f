import { imageNameKey, imageNameOfSource, imageReference } from '../pictures/pictureNames.ts'
import { linkWords } from './attachmentText.ts'
import { outsideCode } from './outsideCode.ts'

const PICTURE = /!\[(?:[^[\]\\]|\\.)*\]\(\s*(<[^<>\n]*>|[^()\s]+)(?:\s[^()]*)?\)/g

/** The pictures of the library that a text shows, each as the key of its name. In code it shows none. */
export function imagesUsedIn(text = ''): ReadonlySet<string> {
  const keys = new Set<string>()
  if (!text.includes(imageReference(''))) return keys

  outsideCode(text, (words) => {
    for (const [, source = ''] of words.matchAll(PICTURE)) {
      const name = imageNameOfSource(source)
      if (name !== undefined) keys.add(imageNameKey(name))
    }
    return words
  })
  return keys
}

/** The labels of the documents whose text shows a picture. */
export function documentsUsing(
  name: string,
  documents: readonly { readonly label: string; readonly text: string | undefined }[],
): string[] {
  return documents.filter(({ text }) => imagesUsedIn(text).has(imageNameKey(name))).map(({ label }) => label)
}

/** Shows a picture of the library in a text. */
export function pictureMarkdown(name: string, caption: string): string {
  return `![${linkWords(caption)}](${imageReference(name)})`
}
