/*
 * Gathers what a remix needs to be published, a cover, a name and who may see it, and then
 * publishes it. Cover and name are written to the draft at once and so outlast the sheet, while
 * the permission lives here and begins with "anyone" at each opening. The publish function first
 * checks for a name and a result, then for the right to a private app, and only then calls
 * publishRemix. Leaving the sheet sends events that tell whether anything was touched.
 */
import { useEffect, useId, useRef, useState } from 'react'
import { useStore } from 'zustand'
import { tracker } from '#/analytics/tracker'
import type { FormDraft } from '#/domain/build/form/formDraft'
import { OBSTACLE_TEXTS } from '#/domain/build/publishObstacle'
import { tellUnpublished } from '#/domain/build/tellUnpublished'
import { versionWorks } from '#/domain/build/versionWorks'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { getCachedDominantColor } from '#/foundation/media/dominantColor'
import { PopupId } from '#/foundation/popupIds'
import { Toast } from '#/foundation/util/Toast'
import { openStack, popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { TextInput } from '#/ui-kit/controls/TextInput'
import { SheetHeader } from '#/ui-kit/feedback/SheetHeader'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { appFacts, filterFacts } from '../remixFacts'
import { CoverChoice } from './CoverChoice'
import { PERMISSIONS, type Permission } from './permissions'
import { mayKeepPrivate, offerPrivateApps } from './privateApps'
import { publishRemix } from './publishRemix'
import styles from './RemixPublish.module.css'

const NAME_LENGTH = 80

export interface RemixPublishProps {
  draft: FormDraft
  /** Where the remix began, as events name it. */
  origin?: string
}

/** A cover, a name, and a remix can be seen by others. */
export function RemixPublish({ draft, origin }: RemixPublishProps) {
  const app = useStore(draft, state => state.app)
  const items = useStore(draft, state => state.content)
  const coverId = useStore(draft, state => state.coverId)
  const allWorks = useStore(draft, state => state.works)
  // Both lists come from one call and are read with the same index below, so neither may be
  // filtered or sorted alone.
  const { works, images } = versionWorks({ app, works: allWorks })
  const [permission, setPermission] = useState<Permission>('anyone')
  const [isPublishing, setIsPublishing] = useState(false)
  const [isNameMissed, setIsNameMissed] = useState(false)
  // A ref, since the cleanup set up by the first render has to read the latest value and nothing
  // on screen depends on it.
  const isTouched = useRef(false)
  const nameRef = useRef<HTMLInputElement>(null)
  const nameId = useId()
  const hasName = app.name.trim() !== ''
  // The first result is the cover until another one is chosen.
  const chosen = Math.max(
    0,
    works.findIndex(({ id }) => id === coverId),
  )

  // The work is done in the cleanup, which the empty dependency list ties to leaving. The facts
  // are read from the draft at that time and so include the last changes.
  useEffect(() => {
    return () => {
      const facts = filterFacts(draft)
      if (!isTouched.current) tracker.action.publish_pop_direct_close({ app_id: facts.app_id })
      tracker.action.publish_pop_close(facts)
    }
  }, [])

  function choosePermission() {
    tracker.action.filter_permission_entry_click({ current_status: PERMISSIONS[permission].status })
    openStack(PopupId.RemixFilterPermissionPopup, {
      currentPermission: permission,
      // Called by the permission sheet once the choice takes effect, which for a private app may
      // be only after the offer. Until then the old permission stays.
      onSelect: choice => {
        isTouched.current = true
        setPermission(choice)
      },
    })
  }

  // Undefined while there are no results, and then no colour is looked up.
  const coverUrl = images.at(chosen)?.url
  // Its colour goes with the request, which shall be sent at once: the page may be left in the same moment.
  useEffect(() => void (coverUrl && getCachedDominantColor(coverUrl)), [coverUrl])

  async function publish() {
    const work = works[chosen]
    const { app_id, short_id } = appFacts(draft)
    // The same conditions mark the button as disabled. A press that gets here all the same is
    // answered with the reason: a toast if there is no result, the focus and an error text if the
    // name is missing.
    if (!hasName || !work) {
      tracker.action.publish_click_withoutname({ app_id, short_id })
      if (!work) Toast.info(i18n.get(OBSTACLE_TEXTS.noWorks))
      // The error text waits for this flag, so an empty name is not marked as wrong before the
      // first attempt to publish. Typing a name hides it, because hasName is then true.
      setIsNameMissed(!hasName)
      if (!hasName) nameRef.current?.focus()
      return
    }
    isTouched.current = true
    tracker.action.publish_pop_publish({ app_id })
    tracker.action.publish_pop_publish_click(filterFacts(draft))
    // The right is checked once more just before publishing. Unlike in the permission sheet, the
    // offer gets no callback here, so publishing takes another press.
    if (permission === 'only_me' && !mayKeepPrivate()) {
      offerPrivateApps()
      return
    }
    setIsPublishing(true)
    try {
      const cover = { id: work.id, url: images[chosen].url }
      await publishRemix(draft, { cover, permission, origin })
    } catch (error) {
      tellUnpublished(error)
    }
    // Reached after a failure as well, since the catch does not throw the error on; the button can
    // then be pressed again.
    setIsPublishing(false)
  }

  return (
    <div className={styles.sheet}>
      <SheetHeader
        title={i18n.get('Remix_Publish_Title')}
        about={i18n.get('Remix_Publish_Text')}
        onClose={() => popStack(PopupId.RemixPublish)}
      />
      <div className={styles.content}>
        <Title text={works.length > 1 ? 'Remix_Publish_Choose_Cover' : 'Remix_Publish_Filter_Cover'} />
        <CoverChoice
          works={works}
          form={JSON.stringify(items)}
          images={images}
          chosen={chosen}
          name={app.name}
          onChoose={id => {
            isTouched.current = true
            draft.setState({ coverId: id })
          }}
        />
        <Title text="Remix_Publish_App_Name" id={nameId} />
        <TextInput
          innerInputRef={nameRef}
          value={app.name}
          dir="auto"
          maxLength={NAME_LENGTH}
          placeholder={i18n.get('Remix_Filter_Name_Placeholder')}
          aria-labelledby={nameId}
          enterKeyHint="done"
          verifyFn={() => hasName || !isNameMissed}
          verifyText={i18n.get('UserSettingModal_NoEmpty_Toast')}
          onChange={({ target }) => {
            isTouched.current = true
            draft.rename(target.value)
          }}
        />
        <Title text="Remix_Publish_Permissions" />
        <button type="button" className={styles.permission} onClick={choosePermission}>
          <SvgIcon icon={PERMISSIONS[permission].icon} size={20} />
          {i18n.get(PERMISSIONS[permission].text)}
          <SvgIcon icon="base-arrowRight" size={20} className={styles.more} />
        </button>
      </div>
      <Button
        size="xlarge"
        block
        loading={isPublishing}
        disabled={!hasName || !works.length}
        interactiveDisabled
        className={styles.publish}
        onClick={publish}
      >
        {i18n.get('Business_Publish_Action')}
      </Button>
    </div>
  )
}

/**
 * The id is needed only where a field refers to its heading by aria-labelledby, as the name field
 * does.
 */
const Title = ({ text, id }: { text: TextKey; id?: string }) => (
  <h3 id={id} className={styles.title}>
    {i18n.get(text)}
  </h3>
)
