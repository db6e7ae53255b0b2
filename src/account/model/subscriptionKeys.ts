/** Plans as Google Play knows them. */
export const PLAY_PLAN_KEYS = {
  standardWeekOthers: 'standard-subscribe-week-3lowprice-others',
  standardWeekIndia: 'standard-subscribe-week-india',
  standardWeekIndia399: 'standard-subscribe-week-399-price-india',
  plusWeek: 'plus-subscribe-week-all',
  standardYear: 'standard-subscribe-year',
  standardYearIndia5399: 'standard-subscribe-year-5399-india',
  plusYear: 'plus-subscribe-year',
  standardWeekResubscribe: 'standard-subscribe-week-resubscribe',
  standardYearResubscribe: 'standard-year-resubscribe',
}
