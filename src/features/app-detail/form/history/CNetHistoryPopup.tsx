/*
 * Puts `CNetHistoryPicker` in a panel and writes what it reports into one picture input of the
 * form. A tap on a recent picture also closes the panel, while an upload leaves it open.
 */
import type { FormItemOf } from '#/domain/forms/model/FormItem'
import type { UploadReports } from '#/domain/forms/run/images/uploadReports'
import type { FormItemChange } from '#/domain/forms/run/useRunForm'
import type { FileName, Id } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { popStack } from '#/navigation/popupStack'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './CNetHistory.module.css'
import { CNetHistoryPicker } from './CNetHistoryPicker'

/**
 * Used by the close button and, through `onClickItem`, by a tap on a recent picture. It needs no
 * props, so it stands outside the component.
 */
const close = () => void popStack(PopupId.CNetHistoryPopup)

export interface CNetHistoryPopupProps extends Pick<UploadReports, 'onUploadClick' | 'onUploadComplete'> {
  /** The picture input to fill. */
  CNetNode: FormItemOf<'cnet'>
  /**
   * Called with the input's id, the file name and the folder. The picker makes a first choice when
   * it mounts, so with a loaded history this can run on opening, before any tap.
   */
  changeFormNode: (change: FormItemChange) => void
  appInfo: { id: Id }
  /**
   * The recent picture to mark at first. Without it the newest one is taken and goes into the
   * input.
   */
  defaultImage?: { imageUrl?: FileName }
}

/** Chooses the picture of one input above the screen that it belongs to. */
export function CNetHistoryPopup({
  CNetNode,
  changeFormNode,
  appInfo,
  defaultImage,
  ...reports
}: CNetHistoryPopupProps) {
  return (
    <div className={styles.panel}>
      <h2 hidden>{i18n.get('HistoryImagePopup_Title')}</h2>
      <button
        type="button"
        className={styles.ground}
        aria-label={i18n.get('Common_Close_Action')}
        onClick={close}
      >
        <SvgIcon icon="base-close" size={28} />
      </button>
      <CNetHistoryPicker
        appInfo={{ id: appInfo.id }}
        defaultActiveImg={defaultImage}
        onChange={({ imageUrl, path }) => changeFormNode({ id: CNetNode.id, imgData: imageUrl, path })}
        onClickItem={close}
        {...reports}
      />
    </div>
  )
}
