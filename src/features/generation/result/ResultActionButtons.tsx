/*
 * Draws result actions in a layout that depends on how many there are. Icons and texts come from
 * FACES, except that 'fhd' borrows the resolution icon and has a fixed name. The wide form shows
 * the long text and a price if there is one; the small form shows the short text and whether its
 * album is open.
 */
import { Fragment } from 'react'
import { useUserBehaviorStore } from '#/account/useUserBehaviorStore'
import { CreditCost } from '#/domain/plans/CreditCost'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import { Button } from '#/ui-kit/controls/Button'
import { Tag } from '#/ui-kit/feedback/Tag'
import type { IconName } from '#/ui-kit/icons/iconNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import type { ResultActionType } from './chooseResultActions'
import styles from './ResultActionButtons.module.css'

const ICON_PX = 24

type Face = { icon: IconName; text: TextKey; longText?: TextKey }

/**
 * Leaving out 'fhd' makes the type checker demand a face for every other action, while faceOf maps
 * 'fhd' to 'resolution'. A missing longText falls back to text.
 */
const FACES: Record<Exclude<ResultActionType, 'fhd'>, Face> = {
  reCreate: {
    icon: 'base-reGenerate',
    text: 'ResultPage_Recreate_short_Button',
    longText: 'ResultPage_Recreate_Button',
  },
  album: { icon: 'base-image', text: 'DressUp_Introduce_Title' },
  filter: { icon: 'base-filters', text: 'Filters_Title' },
  background: { icon: 'studio-aiBg', text: 'ResultPage_Backdrop_Button' },
  watermark: { icon: 'base-waterMark', text: 'ResultPage_Watermark_Button' },
  clearPic: { icon: 'base-enhance', text: 'ResultPage_Enhance_Button' },
  cutout: { icon: 'studio-cutout', text: 'Studio_CutOutPro_Title' },
  aiVideo: { icon: 'studio-aiVideo', text: 'Studio_GenerateVideo_Title' },
  addText: { icon: 'base-text', text: 'ResultPage_Text_Button' },
  resolution: { icon: 'base-image', text: 'AppDetail_Resolution' },
}

/** The name of the format is the same in every language. */
const FULL_HD = 'Full HD'
/**
 * Tagged as new whenever drawn wide; the small form asks isNew instead.
 */
const UPSCALES: ResultActionType[] = ['fhd', 'resolution']

export type ResultActionButton = {
  type: ResultActionType
  onClick: () => void
  /** Credits. */
  cost?: number
  /** What it opened stands above it. */
  isOpen?: boolean
}

interface ResultActionButtonsProps {
  buttons: ResultActionButton[]
  /** Nothing else on the screen can be pressed instead. */
  isAlone: boolean
}

/** One action is a wide button, two are a small and a wide one, more stand side by side. */
export function ResultActionButtons({ buttons, isAlone }: ResultActionButtonsProps) {
  const isVideoNew = !useUserBehaviorStore(state => state.genVideoNewIsRead)
  const isCutoutNew = !useUserBehaviorStore(state => state.cutoutNewIsRead)
  const [first, second] = buttons
  // This return has to stay below the hooks, which React needs to run in the same order on each
  // render.
  if (!first) return null

  const isNew = (type: ResultActionType) =>
    (type === 'aiVideo' && isVideoNew) || (type === 'cutout' && isCutoutNew)
  // isOpen is undefined for actions that open no album. React then leaves aria-pressed out, so
  // they are not announced as toggles.
  const renderIcon = ({ type, isOpen, onClick }: ResultActionButton) => (
    <button type="button" aria-pressed={isOpen} className={styles.action} onClick={onClick}>
      <SvgIcon icon={faceOf(type).icon} size={ICON_PX} />
      <span className={styles.label}>{shortTextOf(type)}</span>
      {isNew(type) && <Tag className={styles.tag}>{i18n.get('Common_New_Tag')}</Tag>}
    </button>
  )

  // Only a single button can be primary: beside a small one the wide one stays secondary, whatever
  // isAlone says.
  if (!second) return <div className={classNames(styles.bar, styles.wide)}>{renderWide(first, isAlone)}</div>
  if (buttons.length === 2) {
    return (
      <div className={classNames(styles.bar, styles.wide)}>
        {renderIcon(first)}
        {renderWide(second, false)}
      </div>
    )
  }
  // The divider falls between the first and the second button. The Fragment carries the key,
  // because the second turn yields both the line and the button.
  return (
    <div className={styles.bar}>
      {buttons.map((button, index) => (
        <Fragment key={button.type}>
          {index === 1 && <hr className={styles.divider} />}
          {renderIcon(button)}
        </Fragment>
      ))}
    </div>
  )
}

function renderWide({ type, cost, onClick }: ResultActionButton, isPrimary: boolean) {
  return (
    <Button
      type={isPrimary ? 'dark_primary' : 'dark_secondary'}
      size="large"
      block
      icon={faceOf(type).icon}
      onClick={onClick}
    >
      {longTextOf(type)}
      {cost !== undefined && <CreditCost credits={cost} />}
      {UPSCALES.includes(type) && (
        <>
          {' '}
          <Tag>{i18n.get('Common_New_Tag')}</Tag>
        </>
      )}
    </Button>
  )
}

const faceOf = (type: ResultActionType) => FACES[type === 'fhd' ? 'resolution' : type]
const shortTextOf = (type: ResultActionType) => (type === 'fhd' ? FULL_HD : i18n.get(faceOf(type).text))
function longTextOf(type: ResultActionType) {
  // Only reCreate has a longer text; cutout, for example, gives its short one here too.
  const { text, longText = text } = faceOf(type)
  return type === 'fhd' ? FULL_HD : i18n.get(longText)
}
