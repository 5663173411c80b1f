import './helpMarkdown.css'
import Markdown, { type Components } from 'react-markdown'
import remarkGfm from 'remark-gfm'

const PLUGINS = [remarkGfm]

const DRAWN: Components = {
  a: ({ href, children }) => (
    <a className="kit-link" href={href} target="_blank" rel="noopener noreferrer">
      {children}
    </a>
  ),
  ol: ({ children }) => <ol className="help-list">{children}</ol>,
  ul: ({ children }) => <ul className="help-list">{children}</ul>,
  // What scrolls sideways is a stop of the Tab key, so that it scrolls without a pointer too.
  pre: ({ children }) => (
    <pre className="help-scrolls" tabIndex={0}>
      {children}
    </pre>
  ),
  table: ({ children }) => (
    <div className="help-scrolls" tabIndex={0}>
      <table>{children}</table>
    </div>
  ),
  th: ({ children }) => <th scope="col">{children}</th>,
}

const AS_WORDS: Components = { ...DRAWN, p: ({ children }) => children }

interface HelpMarkdownProps {
  text: string
  /** The text stands in a line of its own already. */
  inline?: boolean
}

export function HelpMarkdown({ text, inline = false }: HelpMarkdownProps) {
  return (
    <Markdown components={inline ? AS_WORDS : DRAWN} remarkPlugins={PLUGINS}>
      {text}
    </Markdown>
  )
}
