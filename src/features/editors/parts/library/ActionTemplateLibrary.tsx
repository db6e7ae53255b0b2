/*
 * Lays film templates out as a grid of buttons inside LibraryFrame, which brings search, tabs and
 * paging and hands the loaded templates to the function between its tags. A press passes the
 * template up and changes nothing here. ActionCover is shared with ActionTemplateTile, so a
 * template looks the same in the grid and once chosen. It gives MediaView settings for both kinds
 * of cover; the film is muted because browsers tend to refuse to start one with sound by itself.
 */
import type { ActionTemplate } from '#/foundation/api/records/forms'
import { DateTime } from '#/foundation/util/DateTime'
import { CompactNumber } from '#/ui-kit/controls/CompactNumber'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { MediaView } from '#/ui-kit/media/MediaView'
import styles from './ActionTemplateLibrary.module.css'
import type { createActionLibrary } from './createActionLibrary'
import { LibraryFrame } from './LibraryFrame'
import { StyleSkeleton } from './StyleSkeleton'

interface ActionTemplateLibraryProps {
  /**
   * Made and owned by the caller, so it can outlive this panel.
   */
  library: ReturnType<typeof createActionLibrary>
  /**
   * Gets the whole template, since its words and sounds are needed next. Closing the popover is up
   * to the caller.
   */
  onLoraSelect: (template: ActionTemplate) => void
}

/** Ready-made films to start from. */
export const ActionTemplateLibrary = ({ library, onLoraSelect }: ActionTemplateLibraryProps) => (
  <div className={styles.panel}>
    <LibraryFrame library={library} emptyTitle="Template_None" skeleton={<StyleSkeleton />}>
      {templates => (
        <div className={styles.grid}>
          {templates.map(template => (
            <button key={template.id} type="button" onClick={() => onLoraSelect(template)}>
              <span className={styles.frame}>
                <ActionCover template={template} />
                <span className={styles.name}>
                  <bdi>{template.name}</bdi>
                </span>
              </span>
              <span className={styles.facts}>
                <SvgIcon icon="base-apps" size={12} />
                <CompactNumber num={template.useCount} />
                <time>{DateTime.from(template.updateDate).show()}</time>
              </span>
            </button>
          ))}
        </div>
      )}
    </LibraryFrame>
  </div>
)

/** A picture, or the film itself without a sound. */
export const ActionCover = ({ template }: { template: ActionTemplate }) => (
  <MediaView
    src={template.cover}
    alt=""
    imageProps={{ loader: true, className: styles.cover }}
    videoProps={{ autoPlay: true, loop: true, muted: true, controls: false, className: styles.cover }}
  />
)
