/*
 * Checks that a store price is split at its decimal mark and that other amounts copy its style.
 * `priceSize` settles what a mark means: in "25.000" for 25,000 the dot groups thousands, so 0.5
 * is written "1".
 */
import { expect, it } from 'vitest'
import { splitPrice, writePriceLike } from './storePriceText'

it.each([
  ['4.99', 4.99, '4', '.99', '0.50', '100'],
  ['12.00', 12, '12', '', '0.50', '100'],
  ['4,99', 4.99, '4', ',99', '0,50', '100'],
  ['1.234,50', 1234.5, '1.234', ',50', '0,50', '100'],
  ['25.000', 25_000, '25.000', '', '1', '100'],
  ['500', 500, '500', '', '1', '100'],
  ['٣٩٫٩٩', 39.99, '٣٩', '٫٩٩', '٠٫٥٠', '١٠٠'],
])('reads %s and writes others like it', (priceAmount, priceSize, whole, rest, half, hundred) => {
  const price = { priceAmount, priceSize }
  expect(splitPrice(price)).toEqual({ whole, rest })
  expect(writePriceLike(price, 0.5)).toBe(half)
  expect(writePriceLike(price, 99.6, true)).toBe(hundred)
})
