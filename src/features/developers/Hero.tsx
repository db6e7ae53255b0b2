/*
 * Opens the developer page with the product's title, two buttons and a scene that shows a photo, a
 * sample request and the resulting picture. The request is display text coloured by `Code` and is
 * never run. What the buttons do is up to the caller; the login state only decides how their
 * clicks are marked.
 */
import { brandConfig } from '#/foundation/config/brandConfig'
import { i18n } from '#/foundation/i18n/i18n'
import { TrackClickClass } from '#/foundation/markers'
import { Button } from '#/ui-kit/controls/Button'
import { usePageDescription } from '#/ui-kit/feedback/ScreenName'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { Code } from './Code'
import styles from './Hero.module.css'
import photo from './pictures/input-duke.webp'
import result from './pictures/made-roy12-1.webp'

/**
 * The braces are placeholders that the reader sees as they stand: without a dollar sign before
 * them, the template literal fills in nothing. `Code` sets the quoted texts and words such as
 * 'const' and 'fetch' apart.
 */
const REQUEST = `const reply = await fetch(address, {
  method: 'POST',
  headers: { apiKey: '{apiKey}' },
  body: JSON.stringify({
    appId: '{appId}',
    versionId: '{versionId}',
    cnet: [{ imageUrl: '{imageUrl}' }],
  }),
})`

interface HeroProps {
  isLogin: boolean
  onKeys: () => void
  onStart: () => void
}

/** What goes in, one request, what comes out. */
export function Hero({ isLogin, onKeys, onStart }: HeroProps) {
  usePageDescription(i18n.get('Commercial_PlanB_Hero_Des_Description'))
  // For a visitor without a login both buttons count as login clicks; with one, they carry no
  // tracking class.
  const clickClass = isLogin ? undefined : TrackClickClass.API_PAGE_LOGIN
  return (
    <section className={styles.hero}>
      <div>
        <p className={styles.product}>{brandConfig.productName}</p>
        <h1 className={styles.title}>{i18n.get('Commercial_PlanB_Hero_Title_Description')}</h1>
        <p className={styles.text}>{i18n.get('Commercial_PlanB_Hero_Des_Description')}</p>
        <div className={styles.buttons}>
          <Button size="large" className={clickClass} onClick={onKeys}>
            {i18n.get('Commercial_PlanB_Hero_CTA_API_Keys_Button')}
          </Button>
          <Button type="outline" size="large" className={clickClass} onClick={onStart}>
            {i18n.get('Commercial_PlanB_Hero_CTA_Started_Button')}
          </Button>
        </div>
      </div>
      <div className={styles.scene}>
        <Code text={REQUEST} className={styles.code} />
        <div className={styles.pair}>
          <img src={photo} alt="" width={320} height={240} className={styles.photo} />
          <span className={styles.arrow}>
            <SvgIcon icon="base-arrowRight" size={16} />
          </span>
          <img src={result} alt="" width={360} height={480} className={styles.result} />
        </div>
      </div>
    </section>
  )
}
