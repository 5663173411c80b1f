import '#renderer/kit/buttons/link.css'
import './topics.css'
import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { IconButton } from '#renderer/kit/buttons/IconButton.tsx'
import { CloseIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PropertyRow } from '#renderer/kit/propertyRows/PropertyRow.tsx'
import { PropertyRows } from '#renderer/kit/propertyRows/PropertyRows.tsx'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { linkHolds } from '#renderer/model/scopes/relevantTo.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { TopicChooser } from './TopicChooser.tsx'
import type { Topic } from './topicsAccess.ts'
import { useTopics } from './topicsContext.ts'

/** The topics that matter to the scope of a home. */
export function RelevantTopics({ at }: { readonly at: string }) {
  const { t } = useStrings()
  const { moves } = useParts()

  const open = (id: string) => moves.go({ scope: ROOT_SCOPE, page: 'topics', id })
  const isTopic = useTopics().get(at) !== undefined
  return (
    <div data-guide="org.relevantTopics">
      <PropertyRows readOnly>
        <PropertyRow
          label={t(isTopic ? 'topics.topic' : 'topics.relevantHere')}
          display={
            isTopic ? (
              <span className="topic-chips">
                {t('topics.thisIsTopic')}
                <Button size="small" variant="quiet" onClick={() => open(at)}>
                  {t('topics.openInCatalogue')}
                </Button>
              </span>
            ) : (
              <Relevant at={at} onOpen={open} />
            )
          }
        />
      </PropertyRows>
    </div>
  )
}

interface RelevantProps {
  readonly at: string
  readonly onOpen: (topic: string) => void
}

function Relevant({ at, onOpen }: RelevantProps) {
  const { t } = useStrings()
  const [choosing, choose] = useState(false)
  const { list, mayCreate, mayWrite, outermostAt, relevantAt, stopHere, today } = useTopics()
  const relevant = relevantAt(at)
  const mayAdd = mayCreate || list.some((topic) => mayWrite(topic.path) && !relevant.includes(topic))
  const mayEnd = ({ path, links }: Topic) =>
    mayWrite(path) && links.some((link) => link.path === at && linkHolds(link, today))
  return (
    <span className="topic-chips">
      {relevant.length === 0 && t('topics.relevantNone')}
      {outermostAt(at).map((topic) => (
        <span key={topic.path}>
          <button
            type="button"
            className="kit-link"
            title={t('topics.endHereTip')}
            onClick={() => onOpen(topic.path)}
          >
            {topic.name}
          </button>
          {mayEnd(topic) && (
            <IconButton
              size="small"
              label={t('topics.endHere', { name: topic.name })}
              onClick={() => void stopHere(topic.path, at)}
            >
              <CloseIcon size={12} />
            </IconButton>
          )}
        </span>
      ))}
      {mayAdd && (
        <Button size="small" variant="quiet" onClick={() => choose(true)}>
          {t('topics.addTopic')}
        </Button>
      )}
      {choosing && <TopicChooser at={at} onClose={() => choose(false)} />}
    </span>
  )
}
