/*
 * Lays out the inputs of an app's form and picks the component for each item. `groupItems` sorts
 * the items into groups according to the look, `renderItem` turns each into an input or into
 * nothing, and the look goes down through a context. Answers don't pass through here on their way
 * back, except for word art and the fitting of the size, which use `changeFormNode`. When a run
 * reports empty items, the marked inputs are drawn first and an effect then scrolls to the first
 * of them.
 */
import { type Ref, useEffect, useRef } from 'react'
import { I18nProvider } from 'react-aria-components/I18nProvider'
import { useStore } from 'zustand'
import { hasOwnImageInput } from '#/domain/forms/model/hasOwnImageInput'
import {
  DescriptionInputType,
  FORM_ITEM_ORDER,
  getSizePreset,
  HOME_FORM_ITEM_ORDER,
} from '#/foundation/config/formConstants'
import { languageState } from '#/foundation/i18n/languageState'
import { smoothScroll } from '#/foundation/platform/wantsLessMotion'
import { assignRef } from '#/ui-kit/assignRef'
import { classNames } from '#/ui-kit/classNames'
import { imageHistoryStore } from '../imageHistoryStore'
import { type FormItem, type FormItemOf, findItem, itemsOf } from '../model/FormItem'
import { groupByType, groupMedia, pickPreviewItems, sortByOrder } from '../model/formGroups'
import { isValidItem } from '../model/isValidItem'
import styles from './AppForm.module.css'
import { DigitalAvatarChooser } from './avatar/DigitalAvatarChooser'
import { DescriptionFormInput } from './DescriptionFormInput'
import { type FormLook, FormLookContext } from './formLook'
import { facesOf } from './groupPhoto/findNextFace'
import { GroupPhotoFormItem } from './groupPhoto/GroupPhotoFormItem'
import { ReferenceImageUploader } from './images/ReferenceImageUploader'
import type { UploadReports } from './images/uploadReports'
import { SizeFormInput } from './SizeFormInput'
import { StyleFormInput } from './StyleFormInput'
import { useFittingSize } from './useFittingSize'
import type { FormItemChange } from './useRunForm'
import { VideoFormInput } from './video/VideoFormInput'
import { WordArtFormItem } from './wordArt/WordArtFormItem'

export interface AppFormProps extends UploadReports {
  ref?: Ref<HTMLDivElement>
  /** The items to fill in. */
  data: FormItem[]
  /**
   * Consulted only for the size, when `data` has no size item of its own.
   */
  completeFormNode: FormItem[]
  /**
   * Has to change the same store that the provider around the form holds, because inputs such as
   * the word fields take their change function from there.
   */
  changeFormNode: (change: FormItemChange) => void
  look?: FormLook
  /** Items that a run found empty: they are marked until they are filled. */
  emptyIds?: string[]
  /** The screen around is sliding in. */
  hasTransition?: boolean
  /** Small pictures without titles. */
  smallSize?: boolean
  isVideoFilterForm?: boolean
  className?: string
}

/** What a user fills in to run an app. It holds no values: every input changes its item in the screen's store. */
export function AppForm({
  ref,
  data,
  completeFormNode,
  changeFormNode,
  look = 'phone',
  emptyIds = [],
  hasTransition = false,
  smallSize = false,
  isVideoFilterForm = false,
  className,
  ...reports
}: AppFormProps) {
  const formRef = useRef<HTMLDivElement>(null)

  // Depends on the array itself and not on its contents, so a caller should keep the same array
  // between renders: a new one with the same ids scrolls again.
  useEffect(() => {
    if (!emptyIds.length) return
    formRef.current
      ?.querySelector('[data-missing]')
      ?.scrollIntoView({ behavior: smoothScroll(), block: 'center' })
  }, [emptyIds])

  const sizeItem = findItem(data, 'size') ?? findItem(completeFormNode, 'size')
  const sizeInfo = getSizePreset(sizeItem?.sizeId ?? '')
  // Without recent pictures beside them, two find room in a row.
  const hasHistory = useStore(imageHistoryStore, state => state.hasHistory)
  const arePhotosPaired = !hasHistory && itemsOf(data, 'cnet').filter(hasOwnImageInput).length > 1
  const groups = groupItems(data, look)
  // Photos that show no input of their own don't count. One photo and another that only repeats it
  // make 1, so nothing is styled as standing beside something.
  const mediaCount = (groups.digCnet ?? []).filter(
    item => item.type !== 'cnet' || hasOwnImageInput(item),
  ).length
  const mediaClass = classNames(
    arePhotosPaired && look === 'phone' && styles.half,
    mediaCount > 1 && styles.beside,
  )
  // The hook has to run on every render, so the phone passes undefined instead of skipping it.
  // There a size that isn't offered stays in the item until the user picks another.
  useFittingSize(look === 'phone' ? undefined : data, changeFormNode)
  // A photo on its way has no value yet and would count as empty, so an upload under way lifts the
  // mark.
  const isMissing = (item: FormItem) =>
    emptyIds.includes(item.id) && !isValidItem(item) && !('isUploading' in item && item.isUploading)

  // Photos, videos and words may occur many times and are handled first. The kinds in the second
  // switch are drawn for their first item only.
  function renderItem(item: FormItem) {
    switch (item.type) {
      case 'cnet':
        return (
          hasOwnImageInput(item) && (
            <ReferenceImageUploader
              key={item.id}
              data={item}
              sizeInfo={sizeInfo}
              smallSize={smallSize}
              isVideoFilterForm={isVideoFilterForm}
              isMissing={isMissing(item)}
              className={mediaClass}
              {...reports}
            />
          )
        )
      case 'video':
        return <VideoFormInput key={item.id} data={item} isMissing={isMissing(item)} />
      case 'description':
        return renderWords(item)
    }
    // Of the other kinds a form has one.
    if (data.find(({ type }) => type === item.type) !== item) return null
    switch (item.type) {
      case 'groupPhoto':
        return (
          <GroupPhotoFormItem
            key={item.id}
            node={item}
            nodes={facesOf(data)}
            sizeInfo={sizeInfo}
            emptyIds={emptyIds}
            hasTransition={hasTransition}
            {...reports}
          />
        )
      case 'digital':
        return (
          <DigitalAvatarChooser
            key={item.id}
            data={item}
            isMissing={isMissing(item)}
            className={mediaClass}
          />
        )
      case 'wordArt':
        return <WordArtFormItem key={item.id} node={item} sizeInfo={sizeInfo} onChange={changeFormNode} />
      case 'videoGen':
        return (
          <DescriptionFormInput
            key={item.id}
            item={item}
            defaultType={DescriptionInputType.Radio}
            hasTextInputs={false}
            isMissing={isMissing(item)}
          />
        )
      case 'style':
        // With a single style there is nothing to choose.
        return item.styles.length > 1 && <StyleFormInput key={item.id} item={item} />
      case 'size':
        return <SizeFormInput key={item.id} item={item} />
    }
  }

  /** A short form shows some inputs of an item, and keeps the answers of the others. */
  function renderWords({ id, inputs }: FormItemOf<'description'>) {
    // The grouped item may be a shortened copy, so the full one is looked up by its id. An answer
    // writes back the whole `inputs` array, and from the copy it would drop the hidden ones. If a,
    // b and c were cut to a, the full item is passed with a limit of 1.
    const item = itemsOf(data, 'description').find(other => other.id === id)
    return (
      item && <DescriptionFormInput key={id} item={item} limit={inputs.length} isMissing={isMissing(item)} />
    )
  }

  return (
    // Sliders and popovers would go by the phone's language, and in Arabic run the wrong way.
    <I18nProvider locale={languageState.getLanguage()}>
      <FormLookContext value={look}>
        <div
          ref={element => {
            // The element is needed twice: here for scrolling to a marked input, and by the caller
            // through its own ref.
            formRef.current = element
            assignRef(ref, element)
          }}
          className={classNames(styles.form, look !== 'phone' && styles.roomy, styles[look], className)}
        >
          {Object.values(groups).map(items => items?.map(renderItem))}
        </div>
      </FormLookContext>
    </I18nProvider>
  )
}

/** What a short form leaves to the app's page. */
const LEFT_OUT: FormItem['type'][] = ['style', 'size', 'videoGen']

/**
 * The order of the keys in the result is the order on screen.
 */
function groupItems(data: FormItem[], look: FormLook) {
  if (look === 'wide') return groupMedia(groupByType(data))
  if (look === 'short') {
    // Filtered before picking, so that a style or size can't use up one of the few places in a
    // short form.
    const items = data.filter(({ type }) => !LEFT_OUT.includes(type))
    return pickPreviewItems(groupByType(items), HOME_FORM_ITEM_ORDER)
  }
  // Photos and videos are joined into one group, photos first, so a video that stands before a
  // photo in the form still comes after it.
  const { cnet = [], video = [], ...others } = groupByType(data)
  return sortByOrder({ ...others, cnetVideo: [...cnet, ...video] }, FORM_ITEM_ORDER)
}
