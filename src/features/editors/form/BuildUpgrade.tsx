/*
 * Presents the news of the builder in one of two versions, depending on whether the user's count
 * is above zero. Those with a count get the upgrade texts, a table of before and now, and a
 * closing note. The others get a welcome and the same four points in another order. The button at
 * the end closes the popup.
 */
import { useUserBehaviorStore } from '#/account/useUserBehaviorStore'
import { brandResources } from '#/foundation/config/brandResources'
import { i18n } from '#/foundation/i18n/i18n'
import { TrackClickClass } from '#/foundation/markers'
import { PopupId } from '#/foundation/popupIds'
import { popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './BuildUpgrade.module.css'

/**
 * Text keys in the order for those who have built before. `FIRST_POINTS` picks from them by index,
 * so it reads Two, Three, One, Four; moving an entry here changes both versions. The keys must
 * stay distinct, as they also serve as React keys.
 */
const POINTS = [
  'Upgrade_Modal_Content_One',
  'Upgrade_Modal_Content_Two',
  'Upgrade_Modal_Content_Three',
  'Upgrade_Modal_Content_Four',
] as const
/** In the order in which somebody new will need them. */
const FIRST_POINTS = [POINTS[1], POINTS[2], POINTS[0], POINTS[3]]
/**
 * Each row holds the text for before and then the one for now. The numbers in the keys run down
 * the columns, so One stands beside Three and Two beside Four.
 */
const ROWS = [
  ['Upgrade_Modal_Table_Content_One', 'Upgrade_Modal_Table_Content_Three'],
  ['Upgrade_Modal_Table_Content_Two', 'Upgrade_Modal_Table_Content_Four'],
] as const

/** What is new in the builder. Whoever has never published an app reads nothing of how it was before. */
export function BuildUpgrade() {
  // A count of 0 gives the welcome version. If the store's count rises above 0 while the card is
  // open, the card changes to the upgrade version; further increases cause no rerender, since the
  // selector yields only a boolean.
  const hasBuilt = useUserBehaviorStore(state => state.allCount > 0)
  return (
    <section className={styles.card}>
      <div className={styles.pictures} aria-hidden>
        <img src={brandResources.image.Remix_Image_Update_Bg} alt="" />
        <img src={brandResources.image.Remix_Video_Update_Bg} alt="" />
      </div>
      <h1 className={styles.title}>
        {i18n.get(hasBuilt ? 'Build_Upgrade_Title' : 'Leaderboard_BecomeBuliderBanner_Title')}
      </h1>
      <p className={styles.lead}>
        {hasBuilt ? (
          <>
            {i18n.get('Upgrade_Modal_One')}
            <br />
            {i18n.get('Upgrade_Modal_Two')}
          </>
        ) : (
          i18n.get('Build_Welcome_Text')
        )}
      </p>
      <ul className={styles.points}>
        {(hasBuilt ? POINTS : FIRST_POINTS).map(text => (
          <li key={text}>
            <SvgIcon icon="base-check" size={16} />
            <span>{i18n.getHtml(text)}</span>
          </li>
        ))}
      </ul>
      {hasBuilt && (
        <>
          <table className={styles.table}>
            <thead>
              <tr>
                <th>{i18n.get('Build_Upgrade_Table_Title_One')}</th>
                <th>{i18n.get('Build_Upgrade_Table_Title_Two')}</th>
              </tr>
            </thead>
            <tbody>
              {ROWS.map(([before, now]) => (
                <tr key={now}>
                  <td>{i18n.get(before)}</td>
                  <td>{i18n.get(now)}</td>
                </tr>
              ))}
            </tbody>
          </table>
          <p className={styles.note}>
            {i18n.get('Upgrade_Modal_Footer_One')}
            <br />
            {i18n.get('Upgrade_Modal_Footer_Two')}
          </p>
        </>
      )}
      <Button
        size="large"
        block
        autoFocus
        className={TrackClickClass.NEW_FEATURE_CONFIRM}
        onClick={() => void popStack(PopupId.BuildUpgrade)}
      >
        {i18n.get('Build_Upgrade_Close_Button')}
      </Button>
    </section>
  )
}
