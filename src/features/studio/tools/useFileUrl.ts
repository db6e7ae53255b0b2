import { useEffect, useState } from 'react'

/** An address under which a view shows a file of the user's. It is given up with the view. */
export function useFileUrl(file: File): string | undefined {
  const [url, setUrl] = useState<string>()
  useEffect(() => {
    const own = URL.createObjectURL(file)
    setUrl(own)
    return () => URL.revokeObjectURL(own)
  }, [file])
  return url
}
