import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import type { Unwritten } from '#renderer/shell/notKept/useUnwritten.ts'
import type { SourceFrame } from '#renderer/shell/sources/sourceScreens.ts'

import { AgentPanel } from '../agents/AgentPanel.tsx'
import { LazyAgentsPage } from '../agents/lazyAgents.ts'
import { FeedbackDock } from '../feedback/FeedbackDock.tsx'
import { SettlePanel } from '../settle/SettlePanel.tsx'
import type { HostedPage } from '../source/hostedPage.ts'
import { wordOf } from '../status/wordFor.ts'
import { YourWork } from '../status/YourWork.tsx'
import { HoldScreen } from './HoldScreen.tsx'
import { hostedBands } from './hostedBands.tsx'
import { othersAtHome } from './othersAtHome.ts'
import { SignedOutHere } from './SignedOutHere.tsx'

/** What shared work draws inside the frame. Nothing, while another kind of place is open. */
export function hostedFrame(page: HostedPage): SourceFrame {
  const { current } = page
  const wordNow = (unwritten?: Unwritten) => {
    const inside = current.connected()
    const scope = page.openScope?.scope ?? page.drawn()?.screen?.home?.path
    return inside && wordOf(inside, scope, unwritten)
  }
  const Agents: SourceFrame['Agents'] = (slot) => <LazyAgentsPage {...slot} page={page} />
  return {
    word(unwritten) {
      const word = wordNow(unwritten)
      if (!word) return undefined
      const { tone, count } = word
      const text = page.words()(word.word, { count })
      return { text, tone, ...(count > 0 && { short: String(count) }) }
    },
    bands: hostedBands(page, wordNow),
    alsoHere: othersAtHome(page),
    holding() {
      const { signedIn, reaching } = current.connected() ?? {}
      const standing = signedIn?.standing()
      const isSignedOut = standing?.asked === true && !standing.who
      return isSignedOut || (reaching !== undefined && reaching.firstRead() !== 'answered')
    },
    mayReload() {
      const inside = current.connected()
      if (!inside) return true
      const { connected, reaching, work } = inside
      const isReached = connected?.() !== false && reaching?.firstRead() !== 'failed'
      return isReached && work.pending().length === 0 && work.unresolved().length === 0
    },
    Hold: () => <HoldScreen page={page} />,
    hindrance: <SignedOutHere page={page} />,
    YourWork(slot) {
      const inside = current.connected()
      return (
        inside && <YourWork {...slot} inside={inside} onSignIn={page.signIn} onReport={page.reporting()} />
      )
    },
    AgentPanel: () => <AgentPanel page={page} />,
    // Tabs that share their work without a server have no such page.
    get Agents() {
      return current.connected()?.agents && Agents
    },
    Panel: (slot) => <FeedbackDock {...slot} page={page} />,
    Settle(slot) {
      const inside = current.connected()
      const mayWrite = inside?.readOnlyAt?.(slot.session?.scope ?? ROOT_SCOPE) !== true
      return (
        inside && (
          <SettlePanel
            {...slot}
            work={inside.work}
            mayWrite={mayWrite}
            notify={(...said) => page.drawn()?.notify(...said)}
            onReport={page.reporting()}
          />
        )
      )
    },
  }
}
