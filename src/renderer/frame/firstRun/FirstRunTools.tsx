import { Select } from '#renderer/kit/fields/Select.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { TextSizeControl } from '#renderer/kit/settings/TextSizeControl.tsx'
import { DEFAULT_TEXT_SIZE, TEXT_SIZES } from '#renderer/shell/preferences/fields/appearance.ts'
import { type Language, LANGUAGE_NAME, LANGUAGES } from '#shared/words/languages.ts'

export interface FirstRunChoices {
  readonly language?: Language | undefined
  readonly onLanguageChange?: ((language: Language) => void) | undefined
  readonly textSize?: number | undefined
  readonly onTextSizeChange?: ((size: number) => void) | undefined
}

/** What a person may need before they can read the page. */
export function FirstRunTools({ language, onLanguageChange, textSize, onTextSizeChange }: FirstRunChoices) {
  const { t } = useStrings()
  if (!language || !onLanguageChange) return null
  return (
    <>
      {textSize !== undefined && onTextSizeChange && (
        <TextSizeControl
          size={textSize}
          steps={TEXT_SIZES}
          normal={DEFAULT_TEXT_SIZE}
          onChoose={onTextSizeChange}
        />
      )}
      <Select
        aria-label={t('prefs.language')}
        data-guide="first.language"
        value={language}
        options={LANGUAGES.map((each) => ({ value: each, label: t(LANGUAGE_NAME[each]) }))}
        onChange={(chosen) => onLanguageChange(chosen as Language)}
      />
    </>
  )
}
