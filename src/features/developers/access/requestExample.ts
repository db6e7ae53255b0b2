import { nodeParamToForm } from '#/domain/apps/model/nodeParams'
import { readObject, readStoredForm } from '#/domain/apps/model/storedParam'
import type { Id } from '#/foundation/api/records/common'

/** Stands for the script's own variable, which JSON has no way to write. */
const APP_ID = '"APPID"'
const PYTHON_WORDS: Record<string, string> = { true: 'True', false: 'False', null: 'None' }

const toPython = (json: string) =>
  json.replace(/"(?:[^"\\]|\\.)*"|\b(?:true|false|null)\b/g, part => PYTHON_WORDS[part] ?? part)

/** What a program sends to run an app as somebody has run it before. `param` and `form` are JSON, as the app has them. */
export function buildExampleParams(param = '', form = ''): string {
  // Nobody can tell what it was meant to be.
  if (param && !readObject(param)) return param
  const known: Record<string, unknown> = { cnet: [], description: [], ...nodeParamToForm(param) }
  const { appId, async, language, ifCostPoint, ...inputs } = known as typeof known & { appId?: Id }
  // These take the picture of another input.
  const followers = readStoredForm(form)
    .filter(item => item.type === 'cnet' && item.refIds?.length && !item.isLock)
    .map(({ id }) => id)
  const cnet = (inputs.cnet as { id: Id; path?: string }[])
    .filter(({ id }) => !followers.includes(id))
    .map(picture => ({ ...picture, path: picture.path || `/assets/application/app_${appId}/form/` }))
  const body = { appId: 'APPID', ...inputs, cnet, generateNum: 1 }
  return toPython(JSON.stringify(body, null, 4).replace(APP_ID, 'appId'))
}

interface ExampleValues {
  site: URL
  appId: Id
  apiKey: string
  params: string
}

/** A script that runs an app and looks once at what has become of it. */
export const writeExample = ({ site, appId, apiKey, params }: ExampleValues): string => `import requests

appId = ${JSON.stringify(appId)}
apiKey = ${JSON.stringify(apiKey)}

params = ${params}

server = "${site.origin}"
headers = {"apiKey": apiKey}


def poll(taskId):
    # Call this every few seconds until the results are there.
    reply = requests.get(server + "/open-api/v1/orvo/tasks/" + taskId, headers=headers)
    print(reply.json())


reply = requests.post(server + "/open-api/v1/orvo/images/generate", json=params, headers=headers).json()
if reply["code"] == 0:
    taskId = reply["data"]["taskId"]
    print("Keep the id of this task:", taskId)
    poll(taskId)
else:
    print(reply)`
