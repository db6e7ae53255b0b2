/*
 * Draws a decorative picture in inline SVG, without props or state. A halo lies at the back, then
 * a ring in two halves with a shaded disc between them. Each half has a white dot whose class
 * comes from the stylesheet.
 */
import styles from './TopicOrbit.module.css'

/** A moon with a ring, round which a small one travels. */
export function TopicOrbit() {
  // SVG paints in document order, and that gives the depth: the first arc and dot are covered by
  // the disc, the second ones lie over it. Both arcs join 30,92 to 160,36 and differ only in sweep
  // flag and colour.
  return (
    <svg viewBox="0 0 176 132" className={styles.orbit} aria-hidden>
      <radialGradient id="topic-orbit-halo">
        <stop offset=".3" stopColor="#ffbc64" stopOpacity=".5" />
        <stop offset="1" stopColor="#ffbc64" stopOpacity="0" />
      </radialGradient>
      <linearGradient id="topic-orbit-moon" x2="1" y2="1">
        <stop stopColor="#ffd88a" />
        <stop offset="1" stopColor="#ff9d6e" />
      </linearGradient>
      <circle cx="96" cy="62" r="62" fill="url(#topic-orbit-halo)" />
      <g fill="none" strokeWidth="7" strokeLinecap="round">
        <path d="M30 92A78 22 -18 0 1 160 36" stroke="#b9a8f7" />
        <circle r="7" fill="#fff" className={styles.behind} />
        <circle cx="96" cy="62" r="31" fill="url(#topic-orbit-moon)" />
        <g fill="#f08a58" opacity=".4">
          <circle cx="108" cy="50" r="6" />
          <circle cx="88" cy="74" r="4" />
          <circle cx="84" cy="52" r="3" />
        </g>
        <path d="M30 92A78 22 -18 0 0 160 36" stroke="#7a5af8" />
        <circle r="7" fill="#fff" className={styles.before} />
      </g>
      <circle cx="36" cy="34" r="2.5" fill="#b9a8f7" />
      <circle cx="152" cy="16" r="3" fill="#ffbc64" />
    </svg>
  )
}
