/*
 * Turns a message into React nodes with a stack of open elements. Text and finished elements go
 * into the innermost one, and a closing tag moves its element into its parent.
 */
import { createElement, Fragment, type ReactNode } from 'react'

const TAG = /<(\/?)(b|strong|i|em|a|br)(\s[^<>]*)?\/?>/g
/**
 * One slash begins a path of this site; two slashes, or a slash and a backslash, would lead to
 * another host and do not match.
 */
const SAFE_ADDRESS = /^(https?:|mailto:|\/(?![/\\]))/i

type OpenElement = { name: string; href?: string; children: ReactNode[] }

const getSafeHref = (address: string) => (SAFE_ADDRESS.test(address) ? address : undefined)

function createFrom({ name, href, children }: OpenElement): ReactNode {
  if (name !== 'a') return createElement(name, null, ...children)
  const target = href?.startsWith('mailto:') ? undefined : '_blank'
  return createElement('a', { href, target, rel: 'noreferrer' }, ...children)
}

/**
 * Turns the few tags that texts may hold into elements. Everything else stays text.
 * `fillIn` puts in the variables after the tags were read, so that no variable can bring its own.
 */
export function renderMarkup(message: string, fillIn: (text: string) => string): ReactNode {
  const root: OpenElement = { name: '', children: [] }
  const open = [root]
  const innermost = () => open[open.length - 1] ?? root
  const close = () => {
    const element = open.pop()
    if (element) innermost().children.push(createFrom(element))
  }

  let position = 0
  for (const match of message.matchAll(TAG)) {
    const [tag, slash, name = '', attributes = ''] = match
    if (match.index > position) innermost().children.push(fillIn(message.slice(position, match.index)))
    position = match.index + tag.length
    if (name === 'br') innermost().children.push(createElement('br'))
    else if (!slash) {
      // Variables are filled in before the check, so it sees the final address. A refused one
      // leaves the link without `href`.
      const address = /href="([^"]*)"/.exec(attributes)?.[1]
      open.push({ name, href: address && getSafeHref(fillIn(address)), children: [] })
    } else if (open.length > 1 && innermost().name === name) close()
  }
  if (position < message.length) innermost().children.push(fillIn(message.slice(position)))
  // Closes what the message left open. A closing tag that does not fit the innermost element was
  // skipped, so `<b><i>x</b>` ends up as `<b><i>x</i></b>`.
  while (open.length > 1) close()
  return createElement(Fragment, null, ...root.children)
}
