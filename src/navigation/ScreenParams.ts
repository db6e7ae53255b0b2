import type { PopupId } from '#/foundation/popupIds'

/**
 * What each screen is opened with. Every feature adds its own, beside the rows of its screens:
 *
 *     declare module '#/navigation/ScreenParams' {
 *       interface ScreenParams {
 *         [PopupId.PostDetail]: { postId: PostId }
 *       }
 *     }
 */
// biome-ignore lint/suspicious/noEmptyInterface: The features fill it.
export interface ScreenParams {}

/** The screens that can be opened. */
export type ScreenId = keyof ScreenParams & PopupId

/** What the container takes for itself, whatever the screen. */
export interface ContainerParams {
  /** Called once the screen has left. */
  onClose?: () => void
  /** Where the card lies that was tapped: the screen may grow out of it. */
  wrapperAnim?: { rect: { x: number; y: number; width: number; height: number } }
}

/** Left out where a screen needs none. */
export type ScreenArguments<Id extends ScreenId> = object extends ScreenParams[Id]
  ? [params?: ScreenParams[Id] & ContainerParams]
  : [params: ScreenParams[Id] & ContainerParams]

/** The screens that open without parameters. */
export type PlainScreenId = { [Id in ScreenId]: object extends ScreenParams[Id] ? Id : never }[ScreenId]
