import { classNames } from '#/ui-kit/classNames'
import styles from './Code.module.css'

const WORDS = [
  'const',
  'await',
  'require',
  'import',
  'print',
  'curl',
  'console',
  'fetch',
  'axios',
  'requests',
]
const MARKED = new RegExp(`('[^'\\n]*'|"(?:[^"\\\\\\n]|\\\\.)*")|\\b(${WORDS.join('|')})\\b`)

interface CodeProps {
  text: string
  /** Texts in it that are the reader's own. */
  marked?: string[]
  className?: string
}

/** Lines of a program with their texts and words in colour. Whatever they hold stays text. */
export function Code({ text, marked = [], className }: CodeProps) {
  // Between two plain parts come a quoted text and a word, of which one is missing.
  const parts = text.split(MARKED)
  return (
    // biome-ignore lint/a11y/noNoninteractiveTabindex: the arrow keys scroll it.
    <pre className={classNames(styles.code, className)} dir="ltr" tabIndex={0}>
      <code>
        {parts.map((part, index) => {
          if (!part) return null
          if (index % 3 === 0) return part
          const Look = index % 3 === 2 ? 'b' : marked.includes(part.slice(1, -1)) ? 'mark' : 'i'
          // biome-ignore lint/suspicious/noArrayIndexKey: a part is known by its place.
          return <Look key={index}>{part}</Look>
        })}
      </code>
    </pre>
  )
}
