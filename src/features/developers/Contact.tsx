/*
 * Shows the contact section and holds back the form's code until its place comes near the visible
 * area.
 */
import { i18n } from '#/foundation/i18n/i18n'
import { useInView } from '#/ui-kit/hooks/useInView'
import { createLazyComponent } from '#/ui-kit/lazy/createLazyComponent'
import styles from './Contact.module.css'
import { Section } from './Section'

const ContactForm = createLazyComponent(async () => ({
  default: (await import('./ContactForm')).ContactForm,
}))

/** The form comes when somebody scrolls towards it. */
export function Contact() {
  // The observed div is rendered without the form too, since it is what tells that the reader is
  // 600px away.
  const [ref, isNear] = useInView({ rootMargin: '600px', once: true })
  return (
    <Section
      title={i18n.get('Commercial_PlanB_Contact_Title_Description')}
      text={i18n.get('Commercial_PlanB_Contact_Short_Des_Description')}
    >
      <div ref={ref} className={styles.place}>
        {isNear && <ContactForm />}
      </div>
    </Section>
  )
}
