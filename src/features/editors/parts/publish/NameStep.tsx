/*
 * Collects what publishing needs beside the cover: a name, optionally a post with words, and for
 * some users a class. Name and post settings are written straight to the draft, while the class
 * and the busy state live only in this component. Pressing the button hands all of it to
 * publishFromEditor, whose answer decides whether the words are cleared or the button is freed.
 * Without a name nothing is sent and the name field gets the focus.
 */
import { useEffect, useId, useRef, useState } from 'react'
import { useStore } from 'zustand'
import { useUserStore } from '#/account/useUserStore'
import { tracker } from '#/analytics/tracker'
import { SamplePair } from '#/domain/apps/cards/SamplePair'
import { buildSampleInfo } from '#/domain/build/buildSampleInfo'
import type { FormDraft } from '#/domain/build/form/formDraft'
import type { WorkflowDraft } from '#/domain/build/workflow/workflowDraft'
import { findItem } from '#/domain/forms/model/FormItem'
import { PostTextArea } from '#/domain/posts/PostTextArea'
import { betterOf } from '#/domain/runs/model/readPairs'
import type { Result } from '#/domain/runs/model/readResult'
import { publicationApi } from '#/foundation/api/publicationApi'
import { useReply } from '#/foundation/api/useReply'
import { i18n } from '#/foundation/i18n/i18n'
import { Button } from '#/ui-kit/controls/Button'
import { Select } from '#/ui-kit/controls/Select'
import { Switch } from '#/ui-kit/controls/Switch'
import { TextInput } from '#/ui-kit/controls/TextInput'
import styles from './NameStep.module.css'
import { publishFromEditor } from './publishFromEditor'

/**
 * Limits what can be typed, spaces included; the check for a missing name trims them first.
 */
const NAME_LENGTH = 80
const POST_LENGTH = 500
const PAIR_PX = 384
/** May choose the class of an app's content. */
const CLASSIFIER = 121

interface NameStepProps {
  /**
   * The two kinds of draft are separate store types, hence the casts to FormDraft where one call
   * has to serve both.
   */
  draft: FormDraft | WorkflowDraft
  cover: Result
  onBack: () => void
}

/** What the app is called, and whether its cover becomes a post, too. */
export function NameStep({ draft, cover, onBack }: NameStepProps) {
  const app = useStore(draft, state => state.app)
  // Until the user state brings a whiteType, nobody counts as a classifier and the class field
  // stays away.
  const isClassifier = useUserStore(({ userState }) => userState.whiteType?.includes(CLASSIFIER) ?? false)
  // What was made with somebody's face in a film of others is no post.
  const mayPost = useStore(draft, ({ content }) => !Array.isArray(content) || !findItem(content, 'faceSwap'))
  // Kept in the draft, so the switch and the words outlive this step when one goes back to the
  // covers.
  const post = useStore(draft, state => state.post)
  // Undefined until a class is picked, which keeps the button disabled for classifiers. Others
  // never see the field, and publish without a class.
  const [classify, setClassify] = useState<string>()
  const [isPublishing, setIsPublishing] = useState(false)
  const nameId = useId()
  const wordsId = useId()
  const postId = useId()
  const nameRef = useRef<HTMLInputElement>(null)
  // A name of spaces alone, such as "   ", counts as none.
  const hasName = app.name.trim() !== ''
  // The pair previews the better version of the cover, while publishing gets the cover itself.
  const sample = buildSampleInfo(draft as FormDraft, betterOf(cover))

  // An app without a name waits for nothing else.
  useEffect(() => {
    // Reads the store directly instead of app, so the effect depends on draft alone. With app.name
    // as a dependency, clearing the field would run it again.
    if (!draft.getState().app.name.trim()) nameRef.current?.focus()
  }, [draft])

  /** Both kinds keep it alike. */
  const changePost = (change: Partial<typeof post>) =>
    (draft as FormDraft).setState({ post: { ...post, ...change } })

  async function publish() {
    // The button is given interactiveDisabled in just this case, and a press that arrives without
    // a name is answered by leading to the field.
    if (!hasName) {
      nameRef.current?.focus()
      tracker.action.publish_click_withoutname({ short_id: app.shortId, app_id: app.id })
      return
    }
    // Shows the button as loading for the whole request.
    setIsPublishing(true)
    // A post goes along only if it is allowed and wanted, with its words trimmed: " My first app "
    // is sent as "My first app". The wish alone is not enough, since post.isWanted can be true in
    // a draft that may not post.
    const isDone = await publishFromEditor(draft, {
      cover,
      post: mayPost && post.isWanted ? { content: post.words.trim(), topicIds: [] } : undefined,
      classify,
    })
    // After success only the words are emptied and the wish for a post stays as it was. The button
    // keeps loading then; it is freed only when publishing was not done, so that one can try again
    // with everything still filled in.
    if (isDone) changePost({ words: '' })
    else setIsPublishing(false)
  }

  return (
    <section className={styles.step}>
      <header className={styles.header}>
        <Button
          type="plain"
          icon="base-arrowLeft"
          aria-label={i18n.get('Common_PreviousPage_Action')}
          onClick={onBack}
        />
        <h2 className={styles.title}>{i18n.get('Business_Publish_Action')}</h2>
      </header>
      <SamplePair samples={[sample]} width={PAIR_PX} isActive isFirst className={styles.pair} />
      <div className={styles.field}>
        <h3 id={nameId} className={styles.label}>
          {i18n.get('Build_BuildPage_Title_Label')}
        </h3>
        <TextInput
          innerInputRef={nameRef}
          value={app.name}
          dir="auto"
          maxLength={NAME_LENGTH}
          placeholder={i18n.get('Build_BuildPage_YourAppTitle_Placeholder')}
          aria-labelledby={nameId}
          onChange={({ target }) => draft.rename(target.value)}
        />
      </div>
      {mayPost && (
        <label htmlFor={postId} className={styles.choice}>
          <Switch id={postId} checked={post.isWanted} onChange={isWanted => changePost({ isWanted })} />
          {i18n.get('Build_BuildPage_PublishasPost_Action')}
        </label>
      )}
      {mayPost && post.isWanted && (
        <div className={styles.field}>
          <h3 id={wordsId} className={styles.label}>
            {i18n.get('PostPublishPage_Post_Description')}
          </h3>
          <PostTextArea
            value={post.words}
            maxLength={POST_LENGTH}
            aria-labelledby={wordsId}
            onChange={words => changePost({ words })}
          />
        </div>
      )}
      {isClassifier && <ClassChoice value={classify} onChange={setClassify} />}
      <Button
        size="large"
        block
        loading={isPublishing}
        disabled={!hasName || (isClassifier && !classify)}
        interactiveDisabled={!hasName}
        onClick={publish}
      >
        {i18n.get('Business_Publish_Action')}
      </Button>
    </section>
  )
}

/**
 * Rendered for classifiers alone, so nobody else asks for the list of classes.
 */
function ClassChoice({ value, onChange }: { value?: string; onChange: (code: string) => void }) {
  // The list is empty until the reply is there, and a classifier cannot publish before it, as
  // there is nothing to pick.
  const { data = [] } = useReply('the classes of apps', publicationApi.getClassifyList)
  return (
    <Select
      label={i18n.get('Build_Publish_Class_Label')}
      options={data.map(({ code, name }) => ({ key: code, label: name }))}
      value={value}
      onChange={onChange}
    />
  )
}
