import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './PeoplesPicture.module.css'

/** Holds the place of what people will bring. */
export const PeoplesPicture = ({ title, isFilm = false }: { title: string; isFilm?: boolean }) => (
  <div className={styles.place}>
    <span className={styles.icon}>
      <SvgIcon icon={isFilm ? 'video' : 'base-camera'} size={28} />
    </span>
    <span dir="auto" className={styles.title}>
      {title}
    </span>
  </div>
)
