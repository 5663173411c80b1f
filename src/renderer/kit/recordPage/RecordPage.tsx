/*
 * Draws a record at full size: a head with the way back, then its sections in a scrolling region,
 * with an outline once there are enough of them. The hook for the current section watches that
 * region and tells the outline what to mark. Going to a section first holds the mark on it and
 * then scrolls, at once or after a later render if the section is still folded. Going back passes
 * through the draft question for this page's surface.
 */
import './recordPage.css'
import { type ReactNode, useEffect, useEffectEvent, useRef } from 'react'

import { DraftArea, useDraftSurface } from '../drafts/DraftArea.tsx'
import { leaveWithDrafts } from '../drafts/leaveWithDrafts.ts'
import { BackIcon } from '../icons/ActIcons.tsx'
import { useStrings } from '../language/useStrings.ts'
import { PressName } from '../tabs/PressName.tsx'
import { RecordOutline } from './RecordOutline.tsx'
import { type RecordSection, headingDom, sectionDom } from './recordSections.ts'
import { useCurrentSection } from './useCurrentSection.ts'

export interface RecordPageProps {
  back: { readonly label: string; readonly onPress: () => void }
  code?: string | undefined
  /** Only a text can be renamed. */
  title: ReactNode
  onRename?: ((name: string) => string | undefined | void) | undefined
  status?: ReactNode
  actions?: ReactNode
  next?: ReactNode
  /** Over the whole width, between the head and the sections. */
  band?: ReactNode
  /** The section asked for from outside. */
  section?: string | undefined
  /**
   * Told only of presses in the outline, not of a section asked for through the section prop. An
   * owner that folds sections has to unfold the named one in response, or the scroll never
   * happens.
   */
  onSection?: ((section: string) => void) | undefined
  sections: readonly RecordSection[]
  dataGuide?: string | undefined
}

const NAME_CLASSES = {
  heading: 'kit-record__title',
  press: 'kit-record__titlePress',
  field: 'kit-record__titleField',
  refused: 'kit-record__refused',
}

/** Whoever shows another record draws another page. */
const SUBJECT = 'record'

/** How many sections an outline is worth. */
const OUTLINED_FROM = 4

/** One record at full size: its head, and its sections with an outline that follows the reading. */
export function RecordPage({ sections, section, onSection, ...page }: RecordPageProps) {
  const { t } = useStrings()
  const surface = useDraftSurface()
  const scroller = useRef<HTMLDivElement>(null)
  // Folded sections stay in the outline but have no element on the page, so they must not be among
  // the ids that the hook watches.
  const drawn = sections.filter((each) => !each.folded)
  const { current, choose, watch } = useCurrentSection(
    scroller,
    drawn.map(({ id }) => id),
  )
  const scrollTo = useScrollWhenDrawn()
  const show = (id: string) => {
    // Choosing comes before scrolling: the scroll brings other sections into view, and their
    // reports would move the mark if the choice did not already hold it.
    choose(id)
    scrollTo(id)
  }
  // Lets the effect use the latest functions while it runs only when the section asked for
  // changes. Asking for the same section twice in a row therefore does not scroll again.
  const showAsked = useEffectEvent(show)
  useEffect(() => {
    if (section) showAsked(section)
  }, [section])

  function goTo(id: string) {
    // The wish to scroll is noted before the owner hears of the press, so the render in which it
    // unfolds the section finds the wish waiting.
    show(id)
    onSection?.(id)
  }

  // The outline is measured by all sections, folded ones included: three drawn and one folded make
  // four and get one.
  return (
    <DraftArea surface={surface}>
      <article className="kit-record" data-guide={page.dataGuide}>
        <RecordHead {...page} onBack={() => leaveWithDrafts(page.back.onPress, { surface })} />
        {page.band}
        <div
          ref={scroller}
          role="region"
          aria-label={t('kit.record.content')}
          tabIndex={0}
          className="kit-record__scroll"
          {...watch}
        >
          <div className="kit-record__page" data-outlined={sections.length >= OUTLINED_FROM || undefined}>
            {sections.length >= OUTLINED_FROM && (
              <RecordOutline sections={sections} current={current} onGoTo={goTo} />
            )}
            <div className="kit-record__sections">
              {drawn.map((each) => (
                <SectionView key={each.id} {...each} />
              ))}
            </div>
          </div>
        </div>
      </article>
    </DraftArea>
  )
}

type RecordHeadProps = Omit<RecordPageProps, 'sections'> & { onBack: () => void }

/**
 * The name becomes editable only when the title is plain text and a rename handler is given;
 * otherwise it is a plain heading.
 */
function RecordHead({ back, code, title, onRename, status, actions, next, onBack }: RecordHeadProps) {
  return (
    <header className="kit-record__head">
      <div className="kit-record__line">
        <span className="kit-record__back">
          <button
            type="button"
            className="kit-button"
            data-variant="quiet"
            data-size="small"
            onClick={onBack}
          >
            <BackIcon size={12} /> {back.label}
          </button>
        </span>
        {code !== undefined && <span className="kit-record__code">{code}</span>}
        {typeof title === 'string' && onRename ? (
          <PressName heading="h1" name={title} subject={SUBJECT} onRename={onRename} classes={NAME_CLASSES} />
        ) : (
          <h1 className={NAME_CLASSES.heading}>{title}</h1>
        )}
        {actions !== undefined && <div className="kit-record__actions">{actions}</div>}
      </div>
      {(status !== undefined || next !== undefined) && (
        <div className="kit-record__standing">
          {status}
          {next}
        </div>
      )}
    </header>
  )
}

function SectionView({ id, heading, headless, aside, children }: RecordSection) {
  // With no heading to receive the focus, the section itself takes a tabIndex of -1 and is named
  // by its heading text. In the other form the h2 is the one that can be focused.
  if (headless) {
    return (
      <section id={sectionDom(id)} className="kit-record__section" aria-label={heading} tabIndex={-1}>
        {children}
      </section>
    )
  }
  return (
    <section id={sectionDom(id)} className="kit-record__section" aria-labelledby={headingDom(id)}>
      <header>
        <h2 id={headingDom(id)} tabIndex={-1}>
          {heading}
        </h2>
        {aside !== undefined && <div>{aside}</div>}
      </header>
      {children}
    </section>
  )
}

/** Waits with the scroll until the section is there: its owner may first have to unfold it. */
function useScrollWhenDrawn(): (id: string) => void {
  // Kept in a ref, as noting or clearing the wish must not cause a render. Only the latest wish
  // counts; a newer one replaces one still waiting.
  const wanted = useRef<string>(undefined)
  const settle = () => {
    if (wanted.current === undefined) return
    // The heading is preferred, so that a screen reader starts by reading it; a headless section
    // has none and is found by its own id.
    const target =
      document.getElementById(headingDom(wanted.current)) ??
      document.getElementById(sectionDom(wanted.current))
    // Returning here keeps the wish for the next render.
    if (!target) return
    // Cleared before the scroll, or every later render would pull the page back to this section.
    wanted.current = undefined
    target.scrollIntoView({ block: 'start' })
    // The focus must not scroll by itself, as scrollIntoView has just put the section at the top.
    target.focus({ preventScroll: true })
  }
  // Runs after every render on purpose, as any of them may be the one that draws the section.
  useEffect(settle)
  return (id) => {
    wanted.current = id
    // Tried at once too: going again to the section that is already current may cause no render,
    // and the effect would not run.
    settle()
  }
}
