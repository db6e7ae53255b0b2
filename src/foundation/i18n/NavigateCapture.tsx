import { useEffect } from 'react'
import { useNavigate } from 'react-router'
import { setNavigate } from './localeNavigation'

/** Lets `navigateTo` reach the router around it. */
export function NavigateCapture() {
  const navigate = useNavigate()
  useEffect(() => setNavigate(navigate), [navigate])
  return null
}
