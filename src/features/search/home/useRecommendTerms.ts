import { useEffect, useState } from 'react'
import type { Reply } from '#/foundation/api/reply'
import { languageState } from '#/foundation/i18n/languageState'
import { isRecord } from '#/foundation/state/layOver'
import { loadLocal, saveLocal } from '#/foundation/storage/plainStorage'
import { useOnline } from '#/ui-kit/hooks/useOnline'

/** A list of terms as it is stored. */
interface SearchTermsRecord {
  searchRecommendTerms: string[]
  /** When the day began on which they came, in ms. */
  lastUpdateTime: number
  language: string
}

interface Options {
  /** Where the terms are kept for the next visit. */
  Lsk: string
  resMaxLength?: number
}

const startOfToday = () => new Date().setHours(0, 0, 0, 0)

function readTerms(key: string, maxLength: number) {
  const stored = loadLocal<Partial<SearchTermsRecord>>(key, '{}')
  const { searchRecommendTerms: list, lastUpdateTime, language } = isRecord(stored) ? stored : {}
  // Words of another language are no help.
  const isUsable = Array.isArray(list) && language === languageState.getLanguage()
  const terms = isUsable ? list.filter(term => typeof term === 'string').slice(0, maxLength) : []
  return { terms, isOfToday: lastUpdateTime === startOfToday() }
}

function storeTerms(key: string, terms: string[]): void {
  const record: SearchTermsRecord = {
    searchRecommendTerms: terms,
    lastUpdateTime: startOfToday(),
    language: languageState.getLanguage(),
  }
  saveLocal(key, record)
}

/**
 * Terms that the server suggests. Those of the last visit stand there at once. If they are of today they stay under the
 * finger that is about to tap one: the new ones wait for the next visit, or for `refresh`.
 */
export function useRecommendTerms(
  fetchTerms: () => Reply<{ result: string[]; total?: number }>,
  { Lsk, resMaxLength = 8 }: Options,
) {
  const [searchLocalTerms, setTerms] = useState(() => readTerms(Lsk, resMaxLength).terms)
  const [status, setStatus] = useState<'loading' | 'loaded' | 'failed'>('loading')
  const [total, setTotal] = useState(0)

  const isEmpty = searchLocalTerms.length === 0

  async function load(areKept: boolean) {
    setStatus('loading')
    const reply = await fetchTerms().catch(() => undefined)
    const terms = reply?.code === 0 ? reply.data.result.slice(0, resMaxLength) : []
    if (reply) {
      storeTerms(Lsk, terms)
      setTotal(reply.data?.total ?? 0)
    }
    if (!areKept) setTerms(reply ? terms : readTerms(Lsk, resMaxLength).terms)
    setStatus(reply ? 'loaded' : 'failed')
  }

  useOnline(() => isEmpty && void load(false))
  useEffect(() => {
    const { terms, isOfToday } = readTerms(Lsk, resMaxLength)
    void load(isOfToday && terms.length > 0)
  }, [])

  return {
    loading: isEmpty && status === 'loading',
    isFailed: isEmpty && status === 'failed',
    searchLocalTerms,
    /** How many terms there are to choose from. */
    total,
    refresh: () => {
      setTerms([])
      void load(false)
    },
  }
}
