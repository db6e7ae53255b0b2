/*
 * Shows the inputs behind a result and hands them back to a form. The card asks for the list of
 * inputs and renders one row for each; the large button passes the stored parameters of the whole
 * result to onFill, a row's small button only its own. Both go through the same callback, so the
 * receiver must cope with full and partial parameters, and with '' when the result has none
 * stored.
 */
import { toReadableAnswer } from '#/domain/forms/model/choiceAnswer'
import { i18n } from '#/foundation/i18n/i18n'
import { fittingImageUrl } from '#/foundation/media/fittingImageUrl'
import { copyTextFunc } from '#/foundation/util/clipboard'
import { Button } from '#/ui-kit/controls/Button'
import { AutoplayMedia } from '#/ui-kit/media/AutoplayMedia'
import { listResultInputs, type Result } from '../model/readResult'
import type { RunInput } from '../model/runInputs'
import styles from './CreateSameCard.module.css'

/**
 * Size asked for input pictures; a video's address is used as it is.
 */
const PICTURE_PX = 120

interface CreateSameCardProps {
  picture: Result
  /** Takes what it was made from, or one input of that, as stored parameters. */
  onFill: (param: string) => void
}

/** What somebody's picture was made from: to be used again, whole or piece by piece. */
export function CreateSameCard({ picture, onFill }: CreateSameCardProps) {
  const inputs = listResultInputs(picture)
  // Puts texts last: the comparison subtracts 0 or 1, and equal items keep their order because
  // sort is stable. Text, image, text, video becomes image, video, text, text.
  inputs.sort((a, b) => Number(a.compType === 'text') - Number(b.compType === 'text'))
  return (
    <div className={styles.card}>
      <Button
        type="secondary"
        size="small"
        icon="base-createSame"
        block
        onClick={() => onFill(picture.param ?? '')}
      >
        {i18n.get('Business_CreateTheSame_Action')}
      </Button>
      {inputs.length > 0 ? (
        <ul className={styles.inputs}>
          {inputs.map(input => (
            <Input key={input.key} input={input} onFill={onFill} />
          ))}
        </ul>
      ) : (
        <p className={styles.empty}>{i18n.get('Common_Content_Empty_Error')}</p>
      )}
    </div>
  )
}

/**
 * Whether text is undefined decides between words and media, so an empty text still shows as text.
 * A row without param can be copied but offers no button to fill the form.
 */
function Input({ input, onFill }: { input: RunInput; onFill: CreateSameCardProps['onFill'] }) {
  const { title, type, image = '', videoSrc, text, param } = input
  const use = i18n.get('ImageDetails_UseInput_Tooltip')
  // What a click copies: the text as stored, though the row shows it through toReadableAnswer, or
  // else the full address of the video or picture, not that of the small copy.
  const content = text ?? videoSrc ?? image
  return (
    <li>
      {title && <h3>{title}</h3>}
      <div className={styles.input}>
        <button
          type="button"
          title={i18n.get('Common_Copy_Action')}
          className={styles.content}
          onClick={() => void copyTextFunc(content, i18n.get('CreditsInvite_Copied_Validation'))}
        >
          {text === undefined ? (
            <AutoplayMedia
              src={videoSrc || fittingImageUrl(image, PICTURE_PX)}
              alt={title || i18n.get('Common_Picture_Label')}
              className={type === 'digital' ? styles.face : styles.picture}
            />
          ) : (
            <span dir="auto">{toReadableAnswer(text)}</span>
          )}
        </button>
        {param && (
          <Button
            type="function"
            size="mini"
            icon="base-fillIn"
            aria-label={use}
            title={use}
            onClick={() => onFill(param)}
          />
        )}
      </div>
    </li>
  )
}
