import { type Ref, useEffect, useRef } from 'react'
import { I18nProvider } from 'react-aria-components/I18nProvider'
import { useStore } from 'zustand'
import { hasOwnImageInput } from '#/domain/forms/model/hasOwnImageInput'
import { DescriptionInputType, FORM_ITEM_ORDER, getSizePreset } from '#/foundation/config/formConstants'
import { languageState } from '#/foundation/i18n/languageState'
import { smoothScroll } from '#/foundation/platform/wantsLessMotion'
import { assignRef } from '#/ui-kit/assignRef'
import { classNames } from '#/ui-kit/classNames'
import { imageHistoryStore } from '../imageHistoryStore'
import { type FormItem, findItem, itemsOf } from '../model/FormItem'
import { groupByType, sortByOrder } from '../model/formGroups'
import { isValidItem } from '../model/isValidItem'
import styles from './AppForm.module.css'
import { DescriptionFormInput } from './DescriptionFormInput'
import { DigitalAvatarChooser } from './DigitalAvatarChooser'
import { facesOf } from './groupPhoto/findNextFace'
import { GroupPhotoFormItem } from './groupPhoto/GroupPhotoFormItem'
import { ReferenceImageUploader } from './images/ReferenceImageUploader'
import type { UploadReports } from './images/uploadReports'
import { SizeFormInput } from './SizeFormInput'
import { StyleFormInput } from './StyleFormInput'
import type { FormItemChange } from './useRunForm'
import { VideoFormInput } from './video/VideoFormInput'
import { WordArtFormItem } from './wordArt/WordArtFormItem'

export interface AppFormProps extends UploadReports {
  ref?: Ref<HTMLDivElement>
  /** The items to fill in. */
  data: FormItem[]
  completeFormNode: FormItem[]
  changeFormNode: (change: FormItemChange) => void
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
  emptyIds = [],
  hasTransition = false,
  smallSize = false,
  isVideoFilterForm = false,
  className,
  ...reports
}: AppFormProps) {
  const formRef = useRef<HTMLDivElement>(null)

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
  const isMissing = (item: FormItem) => emptyIds.includes(item.id) && !isValidItem(item)

  function renderItem(item: FormItem, place: number) {
    switch (item.type) {
      case 'cnet':
        return (
          hasOwnImageInput(item) && (
            <ReferenceImageUploader
              key={item.id}
              data={item}
              smallSize={smallSize}
              isVideoFilterForm={isVideoFilterForm}
              isMissing={isMissing(item)}
              className={classNames(arePhotosPaired && styles.half)}
              {...reports}
            />
          )
        )
      case 'video':
        return <VideoFormInput key={item.id} data={item} isMissing={isMissing(item)} />
      case 'description':
        return <DescriptionFormInput key={item.id} item={item} isMissing={isMissing(item)} />
    }
    // Of the other kinds a form has one.
    if (place > 0) return null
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
        return <DigitalAvatarChooser key={item.id} data={item} isMissing={isMissing(item)} />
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
        return item.styles.length > 1 && <StyleFormInput key={item.id} item={item} />
      case 'size':
        return <SizeFormInput key={item.id} item={item} />
    }
  }

  const { cnet = [], video = [], ...others } = groupByType(data)
  const groups = sortByOrder({ ...others, cnetVideo: [...cnet, ...video] }, FORM_ITEM_ORDER)
  return (
    // Sliders and popovers would go by the phone's language, and in Arabic run the wrong way.
    <I18nProvider locale={languageState.getLanguage()}>
      <div
        ref={element => {
          formRef.current = element
          assignRef(ref, element)
        }}
        className={classNames(styles.form, className)}
      >
        {Object.values(groups).map(items => items?.map(renderItem))}
      </div>
    </I18nProvider>
  )
}
