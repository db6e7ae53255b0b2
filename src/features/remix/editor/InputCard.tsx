/*
 * Previews what users will be asked for: a row of pictures and a few of the words. How many there
 * are is read from the draft's runForm, while the values come from a run or the sample. Pictures
 * are filled in by position, so one without a value still keeps its place, as an icon, and values
 * beyond the form's count are dropped.
 */
import { useFormDraft } from '#/domain/build/form/formDraft'
import { toReadableAnswer } from '#/domain/forms/model/choiceAnswer'
import { findItem, itemsOf } from '#/domain/forms/model/FormItem'
import { listInputs } from '#/domain/runs/model/runInputs'
import { i18n } from '#/foundation/i18n/i18n'
import { fittingImageUrl } from '#/foundation/media/fittingImageUrl'
import { classNames } from '#/ui-kit/classNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { BaseImage } from '#/ui-kit/media/BaseImage'
import styles from './InputCard.module.css'
import type { SourceSample } from './loadSourceSample'

const PICTURE_PX = 60
/** The more pictures, the less room for words. */
const TEXTS_BESIDE = [2, 2, 2, 1]

/** What people will give to the app, as the latest run had it, or else the original's sample. */
export function InputCard({ sample }: { sample?: SourceSample }) {
  const runForm = useFormDraft(state => state.runForm)
  const items = useFormDraft(state => state.content)
  const lastRun = useFormDraft(({ works }) => works.items.at(0))
  // The run's param is read against the current content, passed as JSON. With neither a run nor a
  // sample the list is empty, and the pictures are all icons.
  const inputs = lastRun
    ? listInputs({ param: lastRun.param, form: JSON.stringify(items) })
    : (sample?.inputs ?? [])
  // Inputs without an image are left out, so later ones move up: if the second of three is empty,
  // the first two places are filled and the third is an icon.
  const given = inputs.flatMap(({ type, image }) => (type === 'cnet' && image) || [])

  const pictureCount = itemsOf(runForm, 'cnet').filter(({ isLock }) => !isLock).length
  const textCount = findItem(runForm, 'description')?.inputs.length ?? 0
  const pictures = Array.from({ length: pictureCount }, (_, index) => given[index])
  // Cut to the form's count before blanks are removed, so a blank answer uses up its place and no
  // later text takes it.
  const texts = inputs
    .flatMap(({ type, text = '' }) => (type === 'description' ? text : []))
    .slice(0, textCount)
    .filter(text => text.trim())
  // With 3 pictures and 3 texts, one is shown and "+2" follows. From 4 pictures on the table has
  // no entry, so none is shown and "…" stands for them.
  const shownTexts = texts.slice(0, TEXTS_BESIDE[pictureCount] ?? 0)
  return (
    <section className={styles.card} data-pictures={pictureCount}>
      {pictures.length > 0 && (
        <div className={styles.pictures}>
          {pictures.map((src, index) =>
            src ? (
              // biome-ignore lint/suspicious/noArrayIndexKey: Each stands for one item of the form.
              <BaseImage key={index} src={fittingImageUrl(src, PICTURE_PX)} className={styles.picture} />
            ) : (
              // biome-ignore lint/suspicious/noArrayIndexKey: as above
              <span key={index} className={styles.noPicture}>
                <SvgIcon icon="base-user" size={24} />
              </span>
            ),
          )}
        </div>
      )}
      <div className={styles.words}>
        <h2 className={styles.title}>{i18n.get('Remix_User_Input')}</h2>
        {texts.length > 0 && (
          <ul className={styles.texts}>
            {shownTexts.map(text => (
              <li key={text} dir="auto" className={styles.text}>
                {toReadableAnswer(text)}
              </li>
            ))}
            {texts.length > shownTexts.length && (
              <li dir="ltr" className={classNames(styles.text, styles.more)}>
                {shownTexts.length > 0 ? `+${texts.length - shownTexts.length}` : '…'}
              </li>
            )}
          </ul>
        )}
      </div>
    </section>
  )
}
