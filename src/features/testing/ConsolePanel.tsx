import { usePageConsole } from './pageConsole'
import { RecordList } from './RecordList'

/** The console of a phone's browser, which has none to be seen. */
export function ConsolePanel() {
  const { records } = usePageConsole()
  return <RecordList records={records} onClear={() => usePageConsole.setState({ records: [] })} />
}
