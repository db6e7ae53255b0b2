/** Where the user is and where they came from; the timestamps are milliseconds as text. */
export type PageProperties = {
  page: string
  page_timestamp: string
  page_url: string
  refer_page: string
  refer_page_timestamp: string
  refer_page_url: string
}
