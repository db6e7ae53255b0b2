/*
 * Lets the user pick a format for upscaling a video and starts the run. The chosen format is the
 * one piece of state from which both the price on the button and the resolution of the run are
 * derived, so the two can't disagree. Starting goes through startFromSheet, which is given the
 * means to show the button as loading and to close the sheet.
 */
import { useState } from 'react'
import { CreditCost } from '#/domain/plans/CreditCost'
import type { Result } from '#/domain/runs/model/readResult'
import { startFromSheet } from '#/domain/runs/start/startFromSheet'
import { upscaleCost } from '#/domain/runs/tools/runToolOnResult'
import { VideoResolution } from '#/foundation/config/formConstants'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { SegmentSwitch } from '#/ui-kit/controls/SegmentSwitch'
import { SheetHeader } from '#/ui-kit/feedback/SheetHeader'
import { upscaleResult } from './upscaleResult'
import styles from './VideoResolutionSheet.module.css'

/** The names of the formats are the same in every language. */
const FORMATS = [
  { key: 'HD', label: 'HD' },
  { key: 'FHD', label: 'Full HD' },
] as const
/**
 * Comes out as 'HD' | 'FHD', which needs the "as const" above; without it the type would be plain
 * string.
 */
type Format = (typeof FORMATS)[number]['key']
/** Across and down the button, in hundredths. */
const SPARKS = [
  [4, 30],
  [11, 72],
  [19, 18],
  [30, 80],
  [39, 14],
  [58, 84],
  [68, 20],
  [79, 70],
  [88, 26],
  [95, 62],
]

export interface VideoResolutionSheetProps {
  imageInfo: Result
}

const close = () => void popStack(PopupId.VideoResolutionPopup)

/** How sharp a finished film is to become. */
export function VideoResolutionSheet({ imageInfo }: VideoResolutionSheetProps) {
  const [format, setFormat] = useState<Format>('HD')
  const [isStarting, setIsStarting] = useState(false)
  // The keys in FORMATS double as member names of VideoResolution, so a new format needs a member
  // of the same name.
  const resolution = VideoResolution[format]

  function start() {
    // The argument again comes from startFromSheet and is passed on to upscaleResult unchanged.
    void startFromSheet(again => upscaleResult(imageInfo, resolution, again), { setIsStarting, close })
  }

  // The spark [30, 80] sits 30% across and 80% down with a delay of -30 / 20 = -1.5s. A negative
  // delay starts the animation partway through, so the sparks are out of step. The first number is
  // also the React key and has to stay unique.
  return (
    <section className={styles.sheet} data-tone="night">
      <SheetHeader title={i18n.get('VideoResolutionPopup_Title')} onClose={close} />
      <SegmentSwitch
        items={FORMATS}
        activeKey={format}
        onChange={setFormat}
        aria-label={i18n.get('VideoResolutionPopup_Title')}
        className={styles.formats}
      />
      <Button size="large" block loading={isStarting} className={styles.start} onClick={start}>
        {SPARKS.map(([across, down]) => (
          <i
            key={across}
            aria-hidden
            className={styles.spark}
            style={{ insetInlineStart: `${across}%`, top: `${down}%`, animationDelay: `${-across / 20}s` }}
          />
        ))}
        {i18n.get('ResultPage_Video_Enhance_Button')}
        <CreditCost credits={upscaleCost(resolution)} />
      </Button>
    </section>
  )
}
