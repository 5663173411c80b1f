import '#renderer/kit/theme/base.css'
import { openHelpPage } from './openHelpPage.tsx'
import { registerHostedHelp } from './text/hostedChapters.ts'

registerHostedHelp()
openHelpPage()
