import { useRef, useState } from 'react'
import { flushSync } from 'react-dom'
import { developerApi } from '#/foundation/api/developerApi'
import type { ApiKeyRecord } from '#/foundation/api/records/developers'
import { useReply } from '#/foundation/api/useReply'
import { formatNumber } from '#/foundation/i18n/formatNumber'
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { platform } from '#/foundation/platform/platform'
import { smoothScroll } from '#/foundation/platform/wantsLessMotion'
import { DateTime } from '#/foundation/util/DateTime'
import { Toast } from '#/foundation/util/Toast'
import { Button } from '#/ui-kit/controls/Button'
import { SquareIconButton } from '#/ui-kit/controls/SquareIconButton'
import { FailureLine } from '#/ui-kit/feedback/FailureLine'
import { Skeleton } from '#/ui-kit/feedback/Skeleton'
import { showDeleteConfirm } from '#/ui-kit/feedback/showDeleteConfirm'
import { AboutKeys } from '../AboutKeys'
import { createKey } from '../createKey'
import styles from './ApiKeys.module.css'
import { MaskedKey } from './MaskedKey'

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

async function deleteKey(id: string, onDoubt: () => void): Promise<boolean> {
  try {
    const { code } = await developerApi.deleteKey(id)
    if (code === 0) {
      Toast.success(i18n.get('Common_Delete_Toast'))
      return true
    }
  } catch (error) {
    logger.error(LogCategory.API, 'An API key could not be deleted', error)
    onDoubt()
  }
  // It still works, and its owner must know.
  Toast.error(i18n.get('Build_Something_Wrong_Toast'))
  return false
}

interface KeyListProps {
  first: ApiKeyRecord[]
  /** Without an answer, nobody here knows which keys there are. */
  onDoubt: () => void
}

function KeyList({ first, onDoubt }: KeyListProps) {
  const [keys, setKeys] = useState(first)
  const [isCreating, setIsCreating] = useState(false)
  const listRef = useRef<HTMLUListElement>(null)

  function askToDelete(id: string) {
    void showDeleteConfirm({
      title: i18n.get('API_DeleteModal_Title'),
      subTitle: i18n.get('API_DeleteModal_AreYouSure'),
      okText: i18n.get('Common_Delete_Action'),
      onOk: async () => {
        if (await deleteKey(id, onDoubt)) setKeys(current => current.filter(key => key.id !== id))
      },
    })
  }

  async function create() {
    setIsCreating(true)
    const key = await createKey(onDoubt)
    setIsCreating(false)
    if (!key) return
    flushSync(() => setKeys(current => [...current, key]))
    listRef.current?.lastElementChild?.scrollIntoView({ behavior: smoothScroll(), block: 'nearest' })
  }

  return (
    <>
      <ul ref={listRef} className={styles.keys}>
        {keys.map(({ id, apiKey, createDate, generateNum }) => (
          <li key={id}>
            <MaskedKey text={apiKey}>
              <SquareIconButton
                icon="base-delete"
                size={36}
                aria-label={i18n.get('Common_Delete_Action')}
                onClick={() => askToDelete(id)}
              />
            </MaskedKey>
            {!platform.isPhone && (
              <p className={styles.facts}>
                {i18n.get('API_CreationTime_Label')}{' '}
                <bdi>{DateTime.from(createDate).format('YYYY-MM-DD HH:mm')}</bdi> ·{' '}
                {i18n.get('API_Images_Label')} <bdi>{formatNumber(generateNum ?? 0)}</bdi>
              </p>
            )}
          </li>
        ))}
      </ul>
      <Button type="secondary" icon="base-plus" loading={isCreating} onClick={create}>
        {i18n.get('API_Create_Action')}
      </Button>
    </>
  )
}
