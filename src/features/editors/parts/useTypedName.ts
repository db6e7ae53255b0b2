import { useState } from 'react'

/**
 * A name that is being written. It counts letter by letter, so that nothing is lost with the page; left blank, or as one that
 * can't be had, it is the earlier one again.
 */
export function useTypedName(
  name: string,
  change: (name: string) => void,
  isFree: (name: string) => boolean = () => true,
) {
  const [typing, setTyping] = useState<{ text: string; before: string }>()

  function store(text: string): boolean {
    const next = text.trim()
    if (!next || !isFree(next)) return false
    if (next !== name) change(next)
    return true
  }

  return {
    /** Nothing while nobody writes. */
    typed: typing?.text,
    type(text: string) {
      setTyping({ text, before: typing?.before ?? name })
      store(text)
    },
    /** Whether the name stays as it was written. */
    leave(): boolean {
      setTyping(undefined)
      if (!typing || store(typing.text)) return true
      if (typing.before !== name) change(typing.before)
      return false
    },
  }
}
