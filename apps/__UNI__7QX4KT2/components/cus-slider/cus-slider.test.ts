// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import CusSlider from './cus-slider.vue'

test.each([
  [{ value: 0 }, '-10.5%', '0%'],
  [{ value: 37 }, '26.5%', '37%'],
  [{ value: 100 }, '89.5%', '100%'],
  [{ value: 24, min: 16, max: 32, isUnit: 0 }, '39.5%', '24'],
])('the bubble of %o', (props, left, text) => {
  const bubble = mount(CusSlider, { props: { unit: '%', ...props } }).get<HTMLElement>('.bubble')
  expect(bubble.element.style.left).toBe(left)
  expect(bubble.text()).toBe(text)
})
