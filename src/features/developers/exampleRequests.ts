const PATH = '/open-api/v1/orvo/images/generate'

/** What a request holds. Developers put their own values in place of everything in braces. */
const BODY = {
  cnet: [{ id: '{cnetId}', imageUrl: '{imageUrl}', path: '{path}', position: '{position}' }],
  description: [{ id: '{descriptionId/inputId}', value: '{value}' }],
  styleId: '{styleId}',
  size: { sizeId: '{sizeId}' },
  appId: '{appId}',
  versionId: '{versionId}',
  generateNum: '{generateNum}',
}

const indent = (text: string) => text.replaceAll('\n', '\n  ')

/** One request, written for those who copy it into their own program. `site` is where the API answers. */
export function exampleRequests(site: URL): Record<'Javascript' | 'Python' | 'Curl', string> {
  const address = site.origin + PATH
  const body = JSON.stringify(BODY, null, 2)
  const headers = {
    apiKey: '{apiKey}',
    'Content-Type': 'application/json',
    Accept: '*/*',
    Host: site.host,
    Connection: 'keep-alive',
  }
  const headerLines = JSON.stringify(headers, null, 2)
  const headerOptions = Object.entries(headers).map(([name, value]) => `--header '${name}: ${value}' \\`)

  return {
    Javascript: `const axios = require('axios')

const data = JSON.stringify(${body})

const request = {
  method: 'post',
  url: '${address}',
  headers: ${indent(headerLines)},
  data: data,
}

axios(request)
  .then(reply => console.log(JSON.stringify(reply.data)))
  .catch(error => console.log(error))`,

    Python: `import json
import requests

url = "${address}"
body = json.dumps(${body})
headers = ${headerLines}

reply = requests.request("POST", url, headers=headers, data=body)
print(reply.text)`,

    Curl: [`curl --location --request POST '${address}' \\`, ...headerOptions, `--data-raw '${body}'`].join(
      '\n',
    ),
  }
}
