import { isVideoCategory } from '#/domain/apps/model/appCategory'
import { toReadableAnswer } from '#/domain/forms/model/choiceAnswer'
import type { Result } from '#/domain/runs/model/readResult'
import { i18n } from '#/foundation/i18n/i18n'

/** Longer ones would not be read in time. */
const MAX_IDEA_CHARS = 40

/** What happens to the user's own photo and words while a result is being made, from its beginning to its end. */
export function tellWaitStory({ inputs: { images, texts }, appInfo }: Result): string[] {
  const idea = texts.find(text => text.trim() && text.length <= MAX_IDEA_CHARS)
  const steps = [
    images.length > 0 && i18n.get('GenerateWait_Photo_Text'),
    // Its own marks keep words of another direction together.
    idea && i18n.get('GenerateWait_Idea_Text', { text: `\u2068${toReadableAnswer(idea)}\u2069` }),
    isVideoCategory(appInfo?.appCategory)
      ? i18n.get('GenerateWait_Motion_Text')
      : i18n.get('GenerateWait_Colors_Text'),
    i18n.get('GenerateWait_Finish_Text'),
  ]
  return steps.filter(step => typeof step === 'string')
}
