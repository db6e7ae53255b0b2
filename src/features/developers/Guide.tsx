/*
 * Introduces the API with a short list of icons and texts, and a button that calls `onStart`. The
 * list is drawn from a constant table, so a new line needs only a new row there.
 */
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { TrackClickClass } from '#/foundation/markers'
import { classNames } from '#/ui-kit/classNames'
import { Button } from '#/ui-kit/controls/Button'
import type { IconName } from '#/ui-kit/icons/iconNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './Guide.module.css'
import { Section } from './Section'

/**
 * The text key also serves as the React key of its line, so no two rows may share one.
 */
const LINES: [IconName, TextKey][] = [
  ['base-createSame', 'Commercial_PlanB_API_Guide_Desc_Text_1'],
  ['base-apps', 'Commercial_PlanB_API_Guide_Desc_Text_2'],
  ['base-play', 'Commercial_PlanB_API_Guide_Desc_Text_3'],
  ['base-coin', 'Commercial_PlanB_API_Guide_Desc_Text_4'],
]

/** What the API does, for those who are new to it. */
export function Guide({ onStart }: { onStart: () => void }) {
  return (
    <Section
      title={i18n.get('Commercial_PlanB_API_Guide_Title')}
      text={i18n.get('Commercial_PlanB_API_Guide_Desc')}
    >
      <ul className={styles.lines}>
        {LINES.map(([icon, text]) => (
          <li key={text}>
            <span className={styles.icon}>
              <SvgIcon icon={icon} size={22} />
            </span>
            {i18n.get(text)}
          </li>
        ))}
      </ul>
      <Button
        type="secondary"
        size="large"
        block
        className={classNames(styles.start, TrackClickClass.API_PAGE_LOGIN)}
        onClick={onStart}
      >
        {i18n.get('Commercial_PlanB_API_Guide_Btn')}
      </Button>
    </Section>
  )
}
