/*
 * Loads the account's keys and hands them to KeyList, which then keeps its own copy: a created key
 * is appended and a deleted one filtered out, without fetching the list again. deleteKey and
 * createKey are both given onDoubt, which is the reload of the outer request, for when the local
 * copy can't be relied on. Keys are shown masked in the table, and the delete dialog names one by
 * its end.
 */
import { type ReactNode, useRef, useState } from 'react'
import { flushSync } from 'react-dom'
import { developerApi } from '#/foundation/api/developerApi'
import type { ApiKeyRecord } from '#/foundation/api/records/developers'
import { useReply } from '#/foundation/api/useReply'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { platform } from '#/foundation/platform/platform'
import { smoothScroll } from '#/foundation/platform/wantsLessMotion'
import { DateTime } from '#/foundation/util/DateTime'
import { Toast } from '#/foundation/util/Toast'
import { Button } from '#/ui-kit/controls/Button'
import { formatCompactNumber } from '#/ui-kit/controls/formatCompactNumber'
import { SquareIconButton } from '#/ui-kit/controls/SquareIconButton'
import { FailureLine } from '#/ui-kit/feedback/FailureLine'
import { Skeleton } from '#/ui-kit/feedback/Skeleton'
import { showDeleteConfirm } from '#/ui-kit/feedback/showDeleteConfirm'
import { AboutKeys } from '../AboutKeys'
import { createKey } from '../createKey'
import styles from './ApiKeys.module.css'
import { MaskedKey } from './MaskedKey'
import table from './table.module.css'

const timeText = (date: ApiKeyRecord['createDate']) => DateTime.from(date).format('YYYY-MM-DD HH:mm')

/**
 * Each column brings its heading and the way to draw its cell, so that leaving one out on a phone
 * removes both together. A record without generateNum counts as 0.
 */
const ALL_COLUMNS: { title: TextKey; show: (key: ApiKeyRecord) => ReactNode }[] = [
  { title: 'API_APIKeys_Label', show: ({ apiKey }) => <MaskedKey text={apiKey} /> },
  { title: 'API_CreationTime_Label', show: ({ createDate }) => <bdi>{timeText(createDate)}</bdi> },
  { title: 'API_Images_Label', show: ({ generateNum }) => formatCompactNumber(generateNum ?? 0) },
]
/** A phone has room for the keys alone. */
const COLUMNS = platform.isPhone ? ALL_COLUMNS.slice(0, 1) : ALL_COLUMNS

/** So much of a key's end tells it from its neighbours, and helps nobody to guess it. */
const TOLD = 4

/** Whoever has a key can spend its owner's credits: keys live in this view only, and no log may name them. */
export function ApiKeys() {
  const { data, isFailed, reload } = useReply('API keys', developerApi.getKeys)
  return (
    <div className={styles.box}>
      <AboutKeys />
      {isFailed && <FailureLine onRetry={reload} />}
      {!isFailed && !data && <Skeleton shape="picture" height={96} />}
      {data && <KeyList first={data} onDoubt={reload} />}
    </div>
  )
}

/**
 * Resolves to true only for code 0. A refusal and a thrown error end the same way, with a reload,
 * an error toast and false, so the caller needs no catch of its own.
 */
async function deleteKey(id: string, onDoubt: () => void): Promise<boolean> {
  try {
    const { code } = await developerApi.deleteKey(id)
    if (code === 0) {
      Toast.success(i18n.get('Common_Delete_Toast'))
      return true
    }
  } catch (error) {
    logger.error(LogCategory.API, 'An API key could not be deleted', error)
  }
  // It may still work, and its owner must know. Or it is gone already, deleted in another tab.
  onDoubt()
  Toast.error(i18n.get('Build_Something_Wrong_Toast'))
  return false
}

interface KeyListProps {
  first: ApiKeyRecord[]
  /** Without an answer, or after a refusal, nobody here knows which keys there are. */
  onDoubt: () => void
}

function KeyList({ first, onDoubt }: KeyListProps) {
  // The prop only seeds the state: a later value of first has no effect on a list that is already
  // mounted.
  const [keys, setKeys] = useState(first)
  const [isCreating, setIsCreating] = useState(false)
  const listRef = useRef<HTMLTableSectionElement>(null)

  // Gets the record from the clicked row and shows the last four characters of its key with the
  // creation time, so that the reader can compare both with the table.
  function askToDelete({ id, apiKey, createDate }: ApiKeyRecord) {
    void showDeleteConfirm({
      title: i18n.get('API_DeleteModal_Title'),
      subTitle: (
        <>
          {/* Many keys begin alike. */}
          <p>
            <code dir="ltr">…{apiKey.slice(-TOLD)}</code> · <bdi>{timeText(createDate)}</bdi>
          </p>
          {i18n.get('API_DeleteModal_AreYouSure')}
        </>
      ),
      okText: i18n.get('Common_Delete_Action'),
      onOk: async () => {
        // The row goes only after the server has agreed. The update starts from the current list,
        // since a key may have been added while the request was running.
        if (await deleteKey(id, onDoubt)) setKeys(current => current.filter(key => key.id !== id))
      },
    })
  }

  async function create() {
    setIsCreating(true)
    const key = await createKey(onDoubt)
    setIsCreating(false)
    // Without a key there is nothing to append, and the list stays as it was.
    if (!key) return
    // The row must be in the DOM before the next line looks for it. With an ordinary update
    // lastElementChild would still be the previous last row, and for a first key listRef would be
    // empty, because the table is rendered only when there are keys.
    flushSync(() => setKeys(current => [...current, key]))
    // "nearest" scrolls no further than needed, and not at all if the new row is already in full
    // view.
    listRef.current?.lastElementChild?.scrollIntoView({ behavior: smoothScroll(), block: 'nearest' })
  }

  // The button stays outside the condition on the table, so that a first key can be created. The
  // empty cell in the head stands over the column of delete buttons.
  return (
    <>
      <div className={styles.keys}>
        {keys.length > 0 && (
          <table className={table.table}>
            <thead>
              <tr>
                {COLUMNS.map(({ title }) => (
                  <th key={title} scope="col">
                    {i18n.get(title)}
                  </th>
                ))}
                <td />
              </tr>
            </thead>
            <tbody ref={listRef}>
              {keys.map(key => (
                <tr key={key.id}>
                  {COLUMNS.map(({ title, show }) => (
                    <td key={title}>{show(key)}</td>
                  ))}
                  <td>
                    <SquareIconButton
                      icon="base-delete"
                      size={36}
                      aria-label={i18n.get('Common_Delete_Action')}
                      onClick={() => askToDelete(key)}
                    />
                  </td>
                </tr>
              ))}
            </tbody>
          </table>
        )}
      </div>
      <Button type="secondary" icon="base-plus" loading={isCreating} onClick={create}>
        {i18n.get('API_Create_Action')}
      </Button>
    </>
  )
}
