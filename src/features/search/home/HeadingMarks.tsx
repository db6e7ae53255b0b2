/*
 * Draws the two little pictures that stand before the titles of the hot lists, hidden from screen
 * readers so that only the title is read out.
 */
import { useId } from 'react'

// Drawn instead of typed: emoji look different on every phone.

export function Flame() {
  return (
    <svg width="22" height="22" viewBox="0 0 24 24" aria-hidden="true">
      <path
        d="M12.6 2.2c.5 3.4 5.9 5.6 5.9 11.5a6.5 6.5 0 0 1-13 .2c0-2.8 1.5-4.2 2.4-6 .5 1 1 1.6 1.7 2 .3-3.2 1.3-5.7 3-7.7Z"
        fill="#ff6a3d"
      />
      <path
        d="M12.3 11c.4 1.7 2.7 2.5 2.7 5a2.9 2.9 0 0 1-5.9 0c0-1.5.9-2.2 1.4-3.2.3.5.6.8 1 1 0-1.2.2-2 .8-2.8Z"
        fill="#ffd88a"
      />
    </svg>
  )
}

export function GlowingStar() {
  // Ids in an SVG count for the whole document, so a fixed one would clash if the star were drawn
  // twice. The path finds its gradient by this id.
  const id = useId()
  return (
    <svg width="22" height="22" viewBox="0 0 24 24" aria-hidden="true">
      <linearGradient id={id} x1="0" y1="0" x2="1" y2="1">
        <stop stopColor="#ffd88a" />
        <stop offset="1" stopColor="#ff9d6e" />
      </linearGradient>
      <path
        d="M12 2.6c.6 0 1 .4 1.3 1l1.9 4 4.3.6c1.3.2 1.7 1.6.8 2.5l-3.1 3.1.7 4.4c.2 1.3-1.1 2.2-2.2 1.6L12 17.7l-3.7 2.1c-1.1.6-2.4-.3-2.2-1.6l.7-4.4-3.1-3.1c-.9-.9-.5-2.3.8-2.5l4.3-.6 1.9-4c.3-.6.7-1 1.3-1Z"
        fill={`url(#${id})`}
      />
    </svg>
  )
}
