import styles from './PreviewSky.module.css'

export type Moon = 'hidden' | 'rising' | 'risen'

/** The evening behind an app that is being tried. The moon comes up with a run, and stands clear once there is a result. */
export const PreviewSky = ({ moon }: { moon: Moon }) => (
  <svg
    viewBox="0 0 776 816"
    preserveAspectRatio="xMidYMax slice"
    aria-hidden="true"
    className={styles.sky}
    data-moon={moon}
  >
    <defs>
      <radialGradient id="preview-halo">
        <stop className={styles.halo} />
        <stop offset="1" className={styles.halo} stopOpacity="0" />
      </radialGradient>
      <linearGradient id="preview-disc" x2="1" y2="1">
        <stop className={styles.light} />
        <stop offset="1" className={styles.shade} />
      </linearGradient>
    </defs>
    <g className={styles.moon}>
      <circle cx="586" cy="620" r="210" fill="url(#preview-halo)" />
      <circle cx="586" cy="620" r="58" fill="url(#preview-disc)" />
    </g>
    <path className={styles.far} d="M0 716C90 676 170 680 250 702S430 752 540 716S700 682 776 700V816H0Z" />
    <path className={styles.near} d="M0 768C120 734 220 758 330 768S560 740 776 766V816H0Z" />
  </svg>
)
