import type { ButtonProps } from '#renderer/kit/buttons/Button.tsx'
import { CopyButton } from '#renderer/kit/buttons/CopyButton.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { SlotProps } from '#renderer/shell/sources/sourceScreens.ts'

import { type OwnWord, wordsToCopy } from './ownWords.ts'

interface CopyWordsProps extends Pick<SlotProps, 'copyText'>, Pick<ButtonProps, 'size'> {
  words: readonly OwnWord[]
}

/** Takes along what somebody wrote in a change that may not stand. */
export function CopyWords({ words, copyText, ...look }: CopyWordsProps) {
  const { t } = useStrings()
  return (
    words.length > 0 && (
      <CopyButton
        {...look}
        variant="quiet"
        text={wordsToCopy(words)}
        copyText={copyText}
        label={t('hosted.work.copy')}
        copied={t('hosted.work.copied')}
      />
    )
  )
}
