/*
 * Looks up a short text by its key and returns it in English or Chinese, depending on the current
 * locale. Each entry is a pair with English first and Chinese second, and the lookup relies on
 * that order, so swapped texts would show the wrong language without any type error. The key type
 * is derived from the table, which makes a new entry available to callers as soon as it is added.
 */
import { i18n } from '#/foundation/i18n/i18n'

/** Texts for testers, who read English or Chinese. They travel with the tool. */
const TEXTS = {
  title: ['Test tool', '调试工具'],
  back: ['Back', '返回'],
  screens: ['Screens', '业务弹窗'],
  events: ['Events', '查看埋点'],
  done: ['Done', '设置成功'],

  findScreen: ['Find a screen', '请选择弹窗'],
  location: ['Where it is opened (PaymentLocation)', '选择 PaymentLocation'],
  reason: ['What was locked (PaywallReason)', '选择 触发半屏的业务场景'],
  params: ['Parameters of your own, as JSON', '自定义参数（JSON 格式）'],
  paramsExample: ['Such as {"text": "hello", "count": 1}', '例如: {"text": "hello", "count": 1}'],
  openScreen: ['Open the screen', '打开选中的弹窗'],
  chooseFirst: ['Choose a screen first', '请先选择要打开的弹窗'],
  badJson: ['This is no JSON object', '参数格式错误，请输入有效的 JSON'],
  opened: ['Opened: ', '已打开 '],
  openFailed: ["The screen didn't open", '打开弹窗失败'],
  notBuilt: ['still to come', '未实现'],

  clear: ['Clear', '清空'],
  refresh: ['Refresh', '刷新'],
  expandAll: ['Expand all', '全部展开'],
  collapseAll: ['Collapse all', '全部收起'],
  noEvents: ['No events yet', '暂无埋点'],
  copy: ['Copy', '复制'],
  copied: ['Copied', '已复制'],

  version: ['Version of this page', '当前版本'],
  unknown: ['unknown', '未知'],
  channel: ['Where the user came from', '设置渠道'],
  channelSet: ['The channel is set', '用户类型设置成功'],
  origin: ['X-App-Origin (restarts)', 'X-App-Origin（需重启）'],
  originSet: ['The origin is set. Restarting…', 'X-App-Origin 设置成功，即将重启应用'],
  adGroup: ['Ad group (restarts)', '设置广告组(需重启动)'],
  adGroupSet: ['The ad group is set. Restarting…', '广告梯队设置成功，即将重启应用'],
  referrer: ['Install referrer of the store', '设置Google Play Referrer'],
  appVersion: ['App version (in a browser only)', '设置App 版本(仅浏览器上调试使用)'],
  prices: ['Prices of the store (in a browser only)', '默认订阅列表(仅浏览器上调试使用)'],
  writePrices: ['Use sample prices', '写入默认订阅列表数据'],
  pricesWritten: ['The store has sample prices now', '写入默认订阅列表数据成功'],
  device: ['Device id', '设备Id'],
  writeDevice: ['Make a device id', '写入设备Id数据'],
  deviceWritten: ['The device has an id now', '写入设备Id数据成功'],
  unbind: ['Sign-in of the device', '解除第三方绑定'],
  unbindAction: ['Unlink it, to be a guest again', '解除第三方绑定后可恢复为游客模式'],
  unbound: ['The sign-in is unlinked', '解除第三方绑定成功'],
  unbindFailed: ["Unlinking didn't work", '解除第三方绑定失败'],
  guest: ['Guest of the device', '删除游客账号'],
  deleteGuest: ['Delete it, to begin as a new one', '删除游客账号后可重新注册游客账号'],
  guestDeleted: ['The guest is deleted', '删除游客账号成功'],
  guestFailed: ["Deleting didn't work", '删除游客账号失败'],
  newToRemix: ['New to remixes', 'remix 新用户'],
} as const

/**
 * The prefix test takes every Chinese locale together: `zh` and `zh-TW` both give index 1, while
 * `en`, `ja` or any other gives 0, so English is the fallback. The locale is read anew at each
 * call and nothing subscribes to it, so a text already drawn stays in its language until its
 * component renders again.
 */
export const say = (text: keyof typeof TEXTS): string =>
  TEXTS[text][i18n.getInitOptions().currentLocale.startsWith('zh') ? 1 : 0]
