/*
 * Renders a paragraph of the product name, a description of the API and any children; the sentence
 * that links to the documentation is left out when there is no address for it.
 */
import type { ReactNode } from 'react'
import { brandConfig } from '#/foundation/config/brandConfig'
import { i18n } from '#/foundation/i18n/i18n'
import styles from './AboutKeys.module.css'
import { apiDocsUrl } from './apiDocs'

/** What keys are for, and where one reads more. */
export function AboutKeys({ children }: { children?: ReactNode }) {
  const docs = apiDocsUrl()
  return (
    <p className={styles.about}>
      {brandConfig.productName}
      {i18n.get('API_APIDescription_Text')}
      {docs && i18n.getHtml('API_SeeMore_Text', { link: docs })}
      {children}
    </p>
  )
}
