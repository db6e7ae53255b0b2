/** How the server tells the apps, the web site and the API product apart. */
export enum AppOrigin {
  BRISCA = '10000',
  ORVO = '20000',
  SORREL = '30000',
  ORVO_WEB = '40000',
  ORVO_API = '50000',
  DUOMIRA = '60000',
  TESKEL = '70000',
  WEMBRA = '80000',
  FERRO = '90000',
  LUNOR = '100000',
  QUILLO = '110000',
  KESTRA = '120000',
  VEXIL = '130000',
  MIREVO = '140000',
  OLVANE = '150000',
  ZAFFO = '160000',
  GORVIN = '170000',
  NIMBRA = '180000',
  TAVERO = '190000',
}

export enum PayChannel {
  GOOGLE = 'google',
  APPLE = 'apple',
  ONERWAY = 'onerway',
}

/** What a plan grants, as the server names it. */
export enum BenefitType {
  FREE_CREDIT_DAY = 'FREE_CREDIT_DAY',
  NO_ADVERTISES = 'NO_ADVERTISES',
  NO_WATERMARK = 'NO_WATERMARK',
  IMAGE_ENHANCEMENT = 'IMAGE_ENHANCEMENT',
  GIVING_CREDIT = 'GIVING_CREDIT',
  FEATURE_APP = 'FEATURE_APP',
  CREDIT_NO_LIMITED = 'CREDIT_NO_LIMITED',
}
