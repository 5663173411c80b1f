/*
 * The line below an editor: a hint, the switch for the Markdown guide and the number of words. The
 * written text comes in as a prop and the rest from the open text, so the switch and the foot go
 * by the same guideShown.
 */
import { memo, useMemo } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { wordCount } from '#renderer/model/documents/wordCount.ts'

import { WordCount } from '../flow/WordCount.tsx'
import { MarkdownGuide } from './MarkdownGuide.tsx'
import { useOpenText } from './openText.ts'

/** The text under an editor: what can come in, how it is written, and how long it is by now. */
export const EditorFoot = memo(function EditorFoot({ written }: { written: string }) {
  const hint = useHint()
  // Counted again only when the text changes, not when the guide is switched.
  const words = useMemo(() => wordCount(written), [written])
  const { guideShown } = useOpenText()
  return (
    <>
      <footer className="md-foot">
        <span title={hint}>{hint}</span>
        <GuideSwitch />
        <WordCount words={words} />
      </footer>
      {guideShown && <MarkdownGuide />}
    </>
  )
})

export function GuideSwitch() {
  const { t } = useStrings()
  const { guideShown, showGuide } = useOpenText()
  return (
    <Button
      variant="quiet"
      size="small"
      title={useHint()}
      aria-expanded={guideShown}
      onClick={() => showGuide(!guideShown)}
    >
      {t('docHelp.markdown')}
    </Button>
  )
}

/**
 * Files come before pictures: where a text takes both, the hint is the one for files.
 */
function useHint(): string {
  const { t } = useStrings()
  const { attachments, pictures } = useOpenText()
  if (attachments) return t('md.hintFiles')
  return pictures ? t('md.hintPictures') : t('md.hint')
}
