/*
 * Offers the text size and the language at the top of the first pages, both read from the
 * preferences and written back through them. It keeps no state of its own, so a choice shows once
 * the preferences have changed.
 */
import { Select } from '#renderer/kit/fields/Select.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { TextSizeControl } from '#renderer/kit/settings/TextSizeControl.tsx'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { DEFAULT_TEXT_SIZE, TEXT_SIZES } from '#renderer/shell/preferences/fields/appearance.ts'
import { type Language, LANGUAGE_NAME, LANGUAGES } from '#shared/words/languages.ts'

/** What a person may need before they can read the page. */
export function FirstRunTools() {
  const { t, language } = useStrings()
  // Both functions are taken off the preferences object, so they must work without it as `this`.
  const { chooseLanguage, chooseTextSize, textSize } = useParts().services.prefs
  return (
    <>
      <TextSizeControl
        size={textSize}
        steps={TEXT_SIZES}
        normal={DEFAULT_TEXT_SIZE}
        onChoose={chooseTextSize}
      />
      <Select
        aria-label={t('prefs.language')}
        data-guide="first.language"
        value={language}
        options={LANGUAGES.map((each) => ({ value: each, label: t(LANGUAGE_NAME[each]) }))}
        onChange={(chosen) => chooseLanguage(chosen as Language)}
      />
    </>
  )
}
