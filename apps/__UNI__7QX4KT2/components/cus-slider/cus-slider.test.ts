// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { Slider } from 'vant'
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

test('a thumb goes back to the value when it has to, but not from under the finger', async () => {
  const slider = mount(CusSlider, { props: { value: 30, age: 0 } })
  const thumb = slider.getComponent(Slider)
  const shown = () => slider.get('.bubble').text()
  thumb.vm.$emit('update:modelValue', 60)
  await slider.setProps({ age: 1 })
  expect(shown()).toBe('30')
  thumb.vm.$emit('drag-start')
  thumb.vm.$emit('update:modelValue', 80)
  await slider.setProps({ age: 2 })
  expect(shown()).toBe('80')
})
