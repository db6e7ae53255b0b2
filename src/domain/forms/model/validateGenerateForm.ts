/*
 * Decides whether a form may be run and, if not, which message the user gets. Callers switch
 * checks on through the options; validateGenerateForm packs its arguments into one form and walks
 * the CHECKS table from the top until a check that is switched on fails. A single problem comes
 * back, or undefined when none is found. Some checks read items, the filled form, others
 * buildItems, the creator's list, which may be absent.
 */
import type { TextKey } from '#/foundation/i18n/i18n'
import { type FormItem, type FormItemType, findItem, isPositionCnet, itemsOf } from './FormItem'
import { isValidItem } from './isValidItem'
import { checkProhibited } from './prohibitedWords'

/** The checks to run, each off unless asked for. */
export type ValidateOptions = {
  validStyleReady?: boolean
  validVideoAnimateReady?: boolean
  validFormEmpty?: boolean
  validProhibitedWords?: boolean
  validCnetReady?: boolean
  validGroupPhotoReady?: boolean
  validGroupCnetReady?: boolean
  validVideoReady?: boolean
  validAvatarReady?: boolean
  validAnyGenNeeded?: boolean
  validFormReady?: boolean
  validContainIllegalComp?: boolean
  validForbiddenFaceSwap?: boolean
  /** Every input of a workflow app must be filled. */
  isNodeApp?: boolean
  /**
   * Matters only together with isNodeApp, and only when it is exactly false: left out, it acts
   * like true.
   */
  isAllParamsShow?: boolean
}

/** Why a form cannot be run. */
type FormProblem = {
  /** What to tell the user. */
  text: TextKey
}

type Form = {
  isBuilding: boolean
  items: FormItem[]
  /** The creator's items; without them the checks of the builders pass. */
  buildItems?: FormItem[]
  options: ValidateOptions
}
/**
 * One row of the table: fails returns true when the form must be stopped, and runs only if its
 * option is on.
 */
type Check = FormProblem & { option: keyof ValidateOptions; fails: (form: Form) => boolean }

/**
 * True for an empty list too, so a form without items counts as holding only these types.
 */
const holdsOnly = (items: FormItem[], types: FormItemType[]) =>
  items.every(({ type }) => types.includes(type))

/**
 * The order decides which message wins when several checks fail: an upload still under way, for
 * example, is reported before validFormReady gets its turn.
 */
const CHECKS: Check[] = [
  {
    option: 'validStyleReady',
    text: 'Build_BuildPage_StyleOne_Toast',
    fails: ({ isBuilding, items, buildItems }) => {
      if (!isBuilding || !buildItems) return false
      const builtStyle = findItem(buildItems, 'style')
      // The user's style is judged first; the creator's own stands in when the form has none. A
      // build without a style fails outright.
      return !builtStyle || !isValidItem(findItem(items, 'style') ?? builtStyle)
    },
  },
  {
    option: 'validVideoAnimateReady',
    text: 'MotionImitation_Video_Toast',
    fails: ({ buildItems = [] }) => itemsOf(buildItems, 'animate').some(item => !isValidItem(item)),
  },
  {
    option: 'validFormEmpty',
    text: 'Build_BuildPage_AnyNeeded_Toast',
    fails: ({ items }) => {
      const extras = [findItem(items, 'style'), findItem(items, 'videoGen')].filter(Boolean)
      // Style and videoGen do not count as content. With both present and nothing else, 2 <= 2
      // fails; one more item makes it 3 <= 2 and passes. An empty form fails as 0 <= 0.
      return items.length <= extras.length
    },
  },
  {
    option: 'validProhibitedWords',
    text: 'Build_BuildPage_Prohbitwords_Toast',
    fails: ({ isBuilding, buildItems = [], items }) => checkProhibited(isBuilding, buildItems, items),
  },
  {
    option: 'validCnetReady',
    text: 'Build_BuildPage_IsUpload_Toast',
    fails: ({ items }) => itemsOf(items, 'cnet').some(item => item.isUploading),
  },
  {
    option: 'validGroupPhotoReady',
    text: 'Build_BuildPage_IsUpload_Toast',
    fails: ({ items }) => itemsOf(items, 'groupPhoto').some(item => item.isProcessing),
  },
  {
    option: 'validGroupCnetReady',
    text: 'Build_BuildPage_GroupCnet_Toast',
    fails: ({ items }) => items.some(item => isPositionCnet(item) && !item.imgData),
  },
  {
    option: 'validVideoReady',
    text: 'Build_BuildPage_VideoUpload_Toast',
    fails: ({ items }) => itemsOf(items, 'video').some(item => item.isUploading),
  },
  {
    option: 'validAvatarReady',
    text: 'Build_BuildPage_Digital_Toast',
    // Without a digital item the left side is undefined, which is not 0, so the check passes.
    fails: ({ items }) => findItem(items, 'digital')?.avatarInfo.state === 0,
  },
  {
    option: 'validAnyGenNeeded',
    text: 'Build_BuildPage_AnyNeeded_Toast',
    // A form of size and style alone fails, and so does an empty one; adding a description lets it
    // pass.
    fails: ({ items, buildItems }) =>
      buildItems !== undefined && holdsOnly(items, ['size', 'style', 'video']),
  },
  {
    option: 'validFormReady',
    text: 'Build_BuildPage_ItemOne_Toast',
    fails: ({ items, options }) => !(options.isNodeApp ? items.every(isValidItem) : isFilled(items)),
  },
  {
    option: 'validContainIllegalComp',
    text: 'Build_BuildPage_IllegalComp_Toast',
    // A groupPhoto counts only while it is not locked; the other three types count either way.
    fails: ({ buildItems = [] }) =>
      buildItems.some(
        ({ type, isLock }) =>
          ['digital', 'wordArt', 'video'].includes(type) || (type === 'groupPhoto' && !isLock),
      ),
  },
  {
    option: 'validForbiddenFaceSwap',
    text: 'Build_BuildPage_IllegalComp_Toast',
    fails: ({ buildItems = [] }) => findItem(buildItems, 'faceSwap') !== undefined,
  },
]

/** The first thing that keeps a filled form from being run. Copy referenced pictures into their items before. */
export function validateGenerateForm(
  isBuilding: boolean,
  items: FormItem[],
  options: ValidateOptions,
  buildItems?: FormItem[],
): FormProblem | undefined {
  const form = { isBuilding, items, buildItems, options }
  const failed = CHECKS.find(({ option, fails }) => options[option] && fails(form))
  if (!failed) return
  const { option, text } = failed
  // Compared with false on purpose: an undefined isAllParamsShow must keep the ordinary text.
  const isPartOfNodeApp = options.isNodeApp && options.isAllParamsShow === false
  if (option === 'validFormReady' && isPartOfNodeApp) return { text: 'Workflow_Toast_Param_Lack' }
  return { text }
}

/** One picture and one prompt are enough; everything else must be there. */
function isFilled(items: FormItem[]) {
  // Two items of the type with one valid pass, two invalid ones fail, and none at all pass, so a
  // type that the form lacks does not block it.
  const passesTogether = (type: FormItemType) => {
    const alike = items.filter(item => item.type === type)
    return alike.length === 0 || alike.some(isValidItem)
  }
  const others = items.filter(({ type }) => type !== 'cnet' && type !== 'description')
  return passesTogether('cnet') && passesTogether('description') && others.every(isValidItem)
}
