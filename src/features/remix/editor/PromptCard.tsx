/*
 * Puts the text of a prompt into an EditCard, which supplies the button and blocks it while a
 * picture is being changed. What an edit does is left to the caller.
 */
import { PromptText } from '#/domain/forms/prompt/PromptText'
import type { DescriptionInput } from '#/foundation/api/records/forms'
import { i18n } from '#/foundation/i18n/i18n'
import { EditCard } from './EditCard'
import styles from './PromptCard.module.css'

interface PromptCardProps {
  text: string
  inputs: DescriptionInput[]
  label: string
  isWide?: boolean
  onEdit: () => void
}

/** The beginning of a prompt. */
export const PromptCard = ({ text, inputs, label, isWide, onEdit }: PromptCardProps) => (
  <EditCard action={i18n.get('Profile_AppCard_Edit_HoverAct')} label={label} isWide={isWide} onEdit={onEdit}>
    <p className={styles.text}>
      <PromptText text={text} inputs={inputs} />
    </p>
  </EditCard>
)
