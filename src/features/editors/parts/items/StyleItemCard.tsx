/*
 * Shows the selected style on a card, with picture, version badge and name, and opens the style
 * picker from it. The style is looked up anew from the item at each render, so a choice made in
 * the picker appears as soon as the items change. A style that is no longer online stays visible
 * but is marked, and loses its detail preview. The only local state is whether the picker is open.
 */
import { useRef, useState } from 'react'
import type { FormItemOf } from '#/domain/forms/model/FormItem'
import { ONLINE } from '#/domain/forms/model/toStyleOption'
import { i18n } from '#/foundation/i18n/i18n'
import { fittingImageUrl } from '#/foundation/media/fittingImageUrl'
import { classNames } from '#/ui-kit/classNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { BaseImage } from '#/ui-kit/media/BaseImage'
import { HoverCard } from '#/wide-kit/HoverCard'
import type { ItemsProps } from '../ItemProps'
import { DefaultStylePreview } from '../library/DefaultStylePreview'
import { StylePickerPopover } from '../library/StylePickerPopover'
import { StyleVersionBadge } from '../library/StyleVersionBadge'
import { familyOfOption } from '../library/styleFamilies'
import { SettingCard } from '../SettingCard'
import styles from './StyleItemCard.module.css'

/**
 * The size asked of fittingImageUrl for the card's picture, so that the full style image need not
 * be loaded for a small frame.
 */
const PICTURE_PX = 88

interface StyleItemCardProps extends ItemsProps {
  item: FormItemOf<'style'>
  /**
   * Handed through to the picker; the card itself looks the same either way.
   */
  isBuildFlow?: boolean
}

/** The look of all results. */
export function StyleItemCard({ item, items, onChange, isBuildFlow }: StyleItemCardProps) {
  // The picker is anchored to the whole card, not to the element that was clicked.
  const cardRef = useRef<HTMLElement>(null)
  const [isOpen, setIsOpen] = useState(false)
  // If selectId matches none of the item's styles, the first one is shown. With no styles at all
  // this is undefined: the frame stays empty and the text asks to select one.
  const style = item.styles.find(({ styleId }) => styleId === item.selectId) ?? item.styles.at(0)
  // An empty item doesn't count as gone, so the offline hint appears only for a style that exists
  // and has another state than ONLINE. It also removes the eye button.
  const isGone = style !== undefined && style.state !== ONLINE
  return (
    <SettingCard
      ref={cardRef}
      title={i18n.get('FormV2_Style_Pre_Title')}
      hint={isGone ? i18n.get('FormV2_Style_Offline_Tip') : undefined}
      isOpen={isOpen}
      onOpen={() => setIsOpen(true)}
      picture={
        <span className={styles.frame}>
          {style && (
            <>
              <BaseImage
                src={fittingImageUrl(style.styleImage, PICTURE_PX)}
                alt=""
                loader
                className={classNames(styles.picture, isGone && styles.gone)}
              />
              <StyleVersionBadge family={familyOfOption(style)} className={styles.badge} />
            </>
          )}
        </span>
      }
      value={
        <>
          <bdi className={styles.name}>{style?.styleName ?? i18n.get('FormV2_Style_Select')}</bdi>
          {isGone && <span className={styles.unavailable}>{i18n.get('FormV2_Style_Offline')}</span>}
        </>
      }
    >
      {style && !isGone && (
        <div className={styles.look}>
          <HoverCard
            isOnlyTrigger
            label={style.styleName}
            position="rt"
            className={styles.preview}
            card={() => <DefaultStylePreview styleId={style.styleId} />}
          >
            <button type="button" aria-label={i18n.get('FormV2_Style_Show_detail')} className={styles.eye}>
              <SvgIcon icon="base-eye" size={14} />
            </button>
          </HoverCard>
        </div>
      )}
      <StylePickerPopover
        item={item}
        items={items}
        onChange={onChange}
        anchorRef={cardRef}
        isOpen={isOpen}
        onClose={() => setIsOpen(false)}
        isBuildFlow={isBuildFlow}
      />
    </SettingCard>
  )
}
