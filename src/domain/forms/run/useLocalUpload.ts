import { useEffect, useState } from 'react'

type LocalFile = { file: File; address: string }

/**
 * Uploads a chosen file that shows meanwhile from its local address. If the connection fails, the file is kept for
 * another try; what the server refuses would be refused again.
 */
export function useLocalUpload(upload: (file: File) => Promise<unknown>, uploadFinally?: () => void) {
  const [sending, setSending] = useState<LocalFile>()
  const [failed, setFailed] = useState<LocalFile>()

  const address = (sending ?? failed)?.address
  useEffect(() => {
    if (address) return () => URL.revokeObjectURL(address)
  }, [address])

  async function send(file: File) {
    const local = { file, address: URL.createObjectURL(file) }
    setFailed(undefined)
    setSending(local)
    const isWorthRetrying = await upload(file).then(() => false, isConnectionFailure)
    setSending(undefined)
    if (isWorthRetrying) setFailed(local)
    uploadFinally?.()
  }

  return { sending, failed, send }
}

/** The server's refusals carry its code. */
const isConnectionFailure = (error: unknown) => !/^-?\d+$/.test(error instanceof Error ? error.message : '')
