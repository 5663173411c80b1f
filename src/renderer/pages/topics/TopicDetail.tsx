import './topicDetail.css'
import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { ConfirmDialog } from '#renderer/kit/dialogs/ConfirmDialog.tsx'
import { useLeaveSurface } from '#renderer/kit/drafts/leaveWithDrafts.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Section } from '#renderer/kit/pages/Section.tsx'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import { Preview, PreviewFact } from '#renderer/kit/recordPage/Preview.tsx'
import { RecordActions } from '#renderer/kit/recordPage/RecordActions.tsx'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { renderMarkdown } from '#renderer/records/documents/renderMarkdown.tsx'
import type { Topic } from '#renderer/records/topics/topicsAccess.ts'
import { useTopics } from '#renderer/records/topics/topicsContext.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { plural } from '#shared/words/translate.ts'

import { EditTopicDialog } from './EditTopicDialog.tsx'
import { TopicBlocks } from './TopicBlocks.tsx'
import { TopicLinks } from './TopicLinks.tsx'

interface TopicDetailProps {
  readonly topic: Topic
  /** As the list has them. */
  readonly ids: readonly string[]
  readonly onSelect: (topic: string | undefined) => void
  /** Makes a topic in this one. */
  readonly onSubtopic: (topic: string) => void
}

/** Reads one topic over the list. */
export function TopicDetail({ topic, ids, onSelect, onSubtopic }: TopicDetailProps) {
  const { t } = useStrings()
  const { moves, share } = useParts()
  const access = useTopics()
  const leave = useLeaveSurface()
  const [asked, ask] = useState<'edit' | 'remove'>()
  const { path, name, parent = '', description, relevantTo } = topic
  const above = access.get(parent)
  const isWritable = access.mayWrite(path)
  const principles = access.principlesOf(path)
  const subtopics = access.list.filter((other) => other.parent === path)
  const openPrinciples = (id?: string) => moves.go({ scope: path, page: 'principles', ...(id && { id }) })
  const keepsAnything = Object.values(access.keeps(path)).some((count) => count > 0)

  return (
    <Preview
      ids={ids}
      currentId={path}
      onSelect={onSelect}
      listWord={t('topics.listWord')}
      title={name}
      kind={above && t('topics.subtopicOf', { name: above.name })}
      facts={
        <PreviewFact label={t('topics.relevantTo')}>
          {plural(t, { one: 'topics.scopesOne', other: 'topics.scopesOther' }, relevantTo.length)}
        </PreviewFact>
      }
      actions={
        <RecordActions
          verbs={
            <Button variant="quiet" onClick={() => moves.go({ scope: path, page: 'home' })}>
              {t('topics.openHome')}
            </Button>
          }
          edit={isWritable ? { onPress: () => ask('edit') } : undefined}
          more={[
            {
              label: t('common.copyLink'),
              onSelect: () => share.shareTo({ scope: ROOT_SCOPE, page: 'topics', id: path }),
            },
            ...(isWritable
              ? [
                  {
                    label: `${t('topics.remove')}…`,
                    final: true,
                    refused: keepsAnything ? t('topics.removeRefusedShort') : undefined,
                    onSelect: () => ask('remove'),
                  },
                ]
              : []),
          ]}
        />
      }
    >
      <p className="topic-note">
        {t('topics.isScope')} {t('topics.applies')}
      </p>
      {description.trim() !== '' && renderMarkdown(description, { scope: path })}
      <TopicLinks topic={topic} />
      <Section
        title={t('topics.principles')}
        aside={<PanelLink onPress={() => openPrinciples()}>{t('topics.openPrinciples')}</PanelLink>}
      >
        {principles.length === 0 && <p>{t('topics.principlesNone')}</p>}
        <ul>
          {principles.map(({ id, label }) => (
            <li key={id}>
              <PanelLink onPress={() => openPrinciples(id)}>{label}</PanelLink>
            </li>
          ))}
        </ul>
      </Section>
      <TopicBlocks topic={path} isWritable={isWritable} />
      <Section
        title={t('topics.subtopics')}
        aside={
          isWritable && (
            <Button size="small" variant="quiet" onClick={() => onSubtopic(path)}>
              {t('topics.addSubtopic')}
            </Button>
          )
        }
      >
        {subtopics.length === 0 && <p>{t('topics.subtopicsNone')}</p>}
        <ul>
          {subtopics.map((other) => (
            <li key={other.path}>
              <PanelLink onPress={() => leave(() => onSelect(other.path))}>{other.name}</PanelLink>
            </li>
          ))}
        </ul>
      </Section>
      {asked === 'edit' && <EditTopicDialog topic={topic} onClose={() => ask(undefined)} />}
      <ConfirmDialog
        open={asked === 'remove'}
        title={t('topics.removeTitle', { name })}
        body={t('topics.removeBody')}
        cancelLabel={t('common.cancel')}
        confirmLabel={t('topics.remove')}
        onCancel={() => ask(undefined)}
        onConfirm={() => {
          ask(undefined)
          void access.remove(path).then((isGone) => isGone && onSelect(undefined))
        }}
      />
    </Preview>
  )
}
