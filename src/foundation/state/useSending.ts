import { useEffect, useEffectEvent, useRef, useState } from 'react'

const underWay = new Map<string, Promise<boolean>>()

/**
 * Sends what belongs to a place, such as the words about a picture. A screen that was left meanwhile and is opened again
 * goes on waiting. `onEnd` hears on the open screen whether it was sent.
 */
export function useSending(place: string, onEnd: (isSent: boolean) => void) {
  const [isSending, setIsSending] = useState(false)
  const isOpen = useRef(true)

  async function follow(sending: Promise<boolean>): Promise<void> {
    setIsSending(true)
    const isSent = await sending
    setIsSending(false)
    if (isOpen.current) onEnd(isSent)
  }

  const resume = useEffectEvent(() => {
    const earlier = underWay.get(place)
    if (earlier) void follow(earlier)
  })
  useEffect(() => {
    isOpen.current = true
    resume()
    return () => {
      isOpen.current = false
    }
  }, [])

  function send(deliver: () => Promise<boolean>): void {
    const sending = deliver().finally(() => underWay.delete(place))
    underWay.set(place, sending)
    void follow(sending)
  }

  return { isSending, send }
}
