import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { LANGUAGES } from '#shared/words/languages.ts'
import { translator } from '#shared/words/translate.ts'

/** The headings under which capabilities are described, first the one in the person's own language. */
export function useRequirementsPart(): readonly string[] {
  const { language } = useStrings()
  const languages = [language, ...LANGUAGES.filter((other) => other !== language)]
  return languages.map((each) => `## ${translator(each)('blocks.requirements')}`)
}
