/*
 * Gathers what the kit uses to tell people something: toasts, alerts, a dialog, sheet parts,
 * loading signs, progress, tips, guide bubbles, badges and a question list. Most samples are
 * static, while buttons fire the toasts, open the delete confirmation, advance the progress bars
 * and add expander rows. Toasts are started by direct calls on Toast and PartToast, so this
 * section holds no toast state; KitPage renders the ToastHost beside it. One short text is reused
 * as filler throughout.
 */
import { useState } from 'react'
import { brandResources } from '#/foundation/config/brandResources'
import { i18n } from '#/foundation/i18n/i18n'
import { PartToast, Toast, type ToastKind } from '#/foundation/util/Toast'
import { BubbleTip } from '#/ui-kit/controls/BubbleTip'
import { Button } from '#/ui-kit/controls/Button'
import { Popover } from '#/ui-kit/controls/Popover'
import { Tooltip } from '#/ui-kit/controls/Tooltip'
import { Alert } from '#/ui-kit/feedback/Alert'
import { CountBadge } from '#/ui-kit/feedback/CountBadge'
import { DialogContent } from '#/ui-kit/feedback/DialogContent'
import { EnhancedTag } from '#/ui-kit/feedback/EnhancedTag'
import { Expander } from '#/ui-kit/feedback/Expander'
import { FaqCollapse } from '#/ui-kit/feedback/FaqCollapse'
import { GuideBubble } from '#/ui-kit/feedback/GuideBubble'
import { LikeGuideBubble } from '#/ui-kit/feedback/LikeGuideBubble'
import { LoadingIndicator } from '#/ui-kit/feedback/LoadingIndicator'
import { LoadingOverlay } from '#/ui-kit/feedback/LoadingOverlay'
import { MarqueeText } from '#/ui-kit/feedback/MarqueeText'
import { ProgressBar } from '#/ui-kit/feedback/ProgressBar'
import { SheetHeader } from '#/ui-kit/feedback/SheetHeader'
import { SheetRow } from '#/ui-kit/feedback/SheetRow'
import { Spinner } from '#/ui-kit/feedback/Spinner'
import { showDeleteConfirm } from '#/ui-kit/feedback/showDeleteConfirm'
import { VideoTag, VipTag } from '#/ui-kit/feedback/Tag'
import { toastTexts } from '#/ui-kit/feedback/toastTexts'
import { WaitTimeCountdown } from '#/ui-kit/feedback/WaitTimeCountdown'
import { Sample } from './Sample'

/**
 * Each kind is used in two ways: as the name of the method to call, as in Toast['success'](text),
 * and as the type of an Alert. A kind added here therefore needs both a Toast method and an Alert
 * look.
 */
const KINDS: ToastKind[] = ['success', 'error', 'warning', 'info']

export function FeedbackSection() {
  // The fill shared by both progress bars. Each press of "On" adds 0.2 and the remainder by 1
  // wraps it: 0.3, 0.5, 0.7, 0.9, then about 0.1. The value stays below 1, so a completely full
  // bar is not among the states shown.
  const [part, setPart] = useState(0.3)
  // The initialiser function runs once per mount, so the countdown keeps one start time. Reading
  // Date.now() directly in the JSX would hand WaitTimeCountdown a new startDate on each render,
  // for instance whenever "On" or "One more" is pressed. Leaving the section and coming back
  // starts afresh.
  const [openedAt] = useState(() => String(Date.now()))
  // The number of expander rows, which can only grow. The row at index 0 gets play={false} and is
  // there from the start; rows added later have an index above 0 and get play={true}. Because rows
  // are appended and none is removed or reordered, the index is a stable key: existing rows keep
  // their identity and do not mount again when another joins. Removing rows from the middle would
  // need real ids.
  const [rows, setRows] = useState(1)
  const text = toastTexts.Business_CopiedLink_Toast()

  // The dialog is laid out in the page, over a strip coloured with --mask, so its look can be
  // studied without opening anything; its Delete button then calls showDeleteConfirm. The grey 96
  // by 96 box has position: relative so that absolutely positioned content of the LoadingOverlay
  // is placed against the box and not against an outer ancestor. The badge counts cover one, two
  // and three digits.
  return (
    <>
      <Sample name="Toasts">
        {KINDS.map(kind => (
          <Button key={kind} type="function" size="small" onClick={() => Toast[kind](text)}>
            {kind}
          </Button>
        ))}
        <Button
          type="function"
          size="small"
          onClick={() => Toast.error(i18n.get('Module_Loading_Failed_Toast'), 0, undefined, true)}
        >
          closable
        </Button>
        <Button type="function" size="small" onClick={() => PartToast.toast(text)}>
          part
        </Button>
      </Sample>
      <Sample name="Alert" layout="stack">
        {KINDS.map(type => (
          <Alert key={type} type={type} content={text} closable />
        ))}
        <Alert type="warning" icon="base-coin" content="You have 24 credits" action={<b>Get more</b>} />
      </Sample>
      <Sample name="Dialog" layout="frame">
        <div style={{ display: 'flex', justifyContent: 'center', padding: 24, background: 'var(--mask)' }}>
          <DialogContent
            title={i18n.get('PostDetails_More_DeletePopup_Title')}
            actions={
              <>
                <Button type="function" size="large">
                  {i18n.get('PostDetails_More_DeletePopup_Cancel_Button')}
                </Button>
                <Button type="danger" size="large" onClick={() => showDeleteConfirm({ subTitle: text })}>
                  {i18n.get('PostDetails_More_DeletePopup_Delete_Button')}
                </Button>
              </>
            }
          >
            {i18n.get('PostDetails_More_DeletePopup_Description')}
          </DialogContent>
        </div>
      </Sample>
      <Sample name="SheetHeader, SheetRow" layout="frame">
        <div style={{ paddingInline: 20 }}>
          <SheetHeader title={i18n.get('Common_NotFound_Title')} onClose={() => {}} />
          <SheetRow icon="base-share" title="Share" onClick={() => {}} />
          <hr />
          <SheetRow icon="base-report" title="Report" onClick={() => {}} />
        </div>
      </Sample>
      <Sample name="Expander: a new row opens where it is seen" layout="stack">
        {Array.from({ length: rows }, (_, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: rows are only added.
          <Expander key={index} play={index > 0}>
            <Alert content={text} />
          </Expander>
        ))}
        <Button type="function" size="small" onClick={() => setRows(rows + 1)}>
          One more
        </Button>
      </Sample>
      <Sample name="Spinner, LoadingIndicator, LoadingOverlay">
        <Spinner size={16} />
        <Spinner size={24} />
        <Spinner />
        <LoadingIndicator />
        <div
          style={{
            position: 'relative',
            width: 96,
            height: 96,
            borderRadius: 12,
            background: 'var(--gray-100)',
          }}
        >
          <LoadingOverlay isLoading />
        </div>
      </Sample>
      <Sample name="ProgressBar, WaitTimeCountdown" layout="stack">
        <ProgressBar duration={10} durationPercent={part} running />
        <ProgressBar duration={10} durationPercent={part} running remix />
        <Button type="function" size="small" onClick={() => setPart((part + 0.2) % 1)}>
          On
        </Button>
        <WaitTimeCountdown processTime={60} startDate={openedAt} />
      </Sample>
      <Sample name="Tooltip, Popover, BubbleTip">
        <Tooltip content={text} buttonText="K">
          <Button type="outline" size="small">
            Tooltip
          </Button>
        </Tooltip>
        <Popover trigger="click" aria-label="More" popup={() => <p style={{ padding: 16 }}>{text}</p>}>
          <Button type="outline" size="small">
            Popover
          </Button>
        </Popover>
        <BubbleTip content={text} triggerWay="click">
          <Button type="outline" size="small">
            BubbleTip
          </Button>
        </BubbleTip>
      </Sample>
      <Sample name="GuideBubble, LikeGuideBubble">
        <GuideBubble>{text}</GuideBubble>
        <GuideBubble position="rightBottom" type="task">
          {text}
        </GuideBubble>
        <GuideBubble position="leftBottom" type="credit" withFloat>
          {text}
        </GuideBubble>
        <GuideBubble imageUrl={brandResources.image.Pemby_Search_Empty}>{text}</GuideBubble>
        <LikeGuideBubble onDismiss={() => {}} />
        <div style={{ padding: 16, borderRadius: 16, background: 'var(--night-2)' }}>
          <LikeGuideBubble onDismiss={() => {}} type="rightWithImg" />
        </div>
      </Sample>
      <Sample name="Badges and running text">
        {[1, 8, 42, 100].map(count => (
          <CountBadge key={count} count={count} />
        ))}
        <VideoTag />
        <EnhancedTag />
        <VipTag vipTag />
        <VipTag vipTag type="card" />
        <MarqueeText text={i18n.get('Common_NotFound_Text')} />
      </Sample>
      <Sample name="FaqCollapse" layout="stack">
        <FaqCollapse
          data={[
            { title: i18n.get('Common_NotFound_Title'), content: i18n.get('Common_NotFound_Text') },
            { title: i18n.get('App_Unvaliable'), content: i18n.get('Build_Something_Wrong_Toast') },
          ]}
        />
      </Sample>
    </>
  )
}
