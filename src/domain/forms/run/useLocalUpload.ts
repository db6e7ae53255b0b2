import { useEffect, useState } from 'react'
import type { UploadAnswer } from '#/foundation/net/uploadFile'

type LocalFile = { file: File; address: string }

/**
 * Uploads a chosen file that shows meanwhile from its local address. If the connection fails, the file is kept for
 * another try; what the server refuses would be refused again.
 */
export function useLocalUpload(
  upload: (file: File) => Promise<UploadAnswer | undefined>,
  uploadFinally?: () => void,
) {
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
    const refused = (await upload(file))?.refused
    setSending(undefined)
    if (refused && refused.code === undefined) setFailed(local)
    uploadFinally?.()
  }

  return { sending, failed, send }
}
