import type { DeviceServices, Place } from '@platform/host'
import { button, openScreen } from './media'

export const ownPosition: Place = { latitude: 22.5431, longitude: 114.0579 }

/** Pixels of a degree, and degrees between two streets. */
const scale = 40_000
const block = 0.003
const names = ['滨河路', '莲花路', '新洲路', '红荔路', '福华路', '景田路']

/** Which street runs there, counted from the equator or from Greenwich. */
const streetAt = (degrees: number) => Math.round(degrees / block)
const nameOf = (street: number) => names[street % names.length]!

const addressOf = ({ latitude, longitude }: Place) =>
  `${nameOf(streetAt(latitude))}${(streetAt(longitude) % 200) + 1}号`

/** A plain map: a town of straight streets that covers the whole earth. */
function drawMap(canvas: HTMLCanvasElement, { latitude, longitude }: Place) {
  const { clientWidth: width, clientHeight: height } = canvas
  Object.assign(canvas, { width, height })
  const pen = canvas.getContext('2d')!
  const x = (degrees: number) => width / 2 + (degrees - longitude) * scale
  const y = (degrees: number) => height / 2 - (degrees - latitude) * scale
  pen.fillStyle = '#e9efe6'
  pen.fillRect(0, 0, width, height)
  pen.font = '12px sans-serif'
  const reach = Math.ceil(Math.max(width, height) / scale / block)
  for (let step = -reach; step <= reach; step++) {
    const across = streetAt(latitude) + step
    pen.fillStyle = '#fff'
    pen.fillRect(x((streetAt(longitude) + step) * block) - 7, 0, 14, height)
    pen.fillRect(0, y(across * block) - 9, width, 18)
    pen.fillStyle = '#8d98a3'
    pen.fillText(nameOf(across), 12, y(across * block) + 4)
  }
  for (const [colour, place] of [
    ['#0a66e8', ownPosition],
    ['#ec2d2d', { latitude, longitude }],
  ] as const) {
    pen.fillStyle = colour
    pen.beginPath()
    pen.arc(x(place.longitude), y(place.latitude), 7, 0, 7)
    pen.fill()
  }
}

export const mapServices: Pick<DeviceServices, 'showMap' | 'chooseLocation'> = {
  showMap(element, middle, marker) {
    const canvas = document.createElement('canvas')
    const pin = Object.assign(document.createElement('img'), { src: marker, alt: '' })
    canvas.style.cssText = 'display: block; width: 100%; height: 100%'
    pin.style.cssText = 'position: absolute; top: 50%; left: 50%; width: 40px; translate: -50% -90%'
    element.append(canvas, pin)
    drawMap(canvas, middle)
    return () => element.replaceChildren()
  },

  /** The finger moves the map below the red dot in its middle. */
  chooseLocation: start =>
    openScreen((dialog, choose) => {
      let place = start
      const canvas = dialog.appendChild(document.createElement('canvas'))
      const address = dialog.appendChild(document.createElement('p'))
      address.style.cssText = 'margin: 12px; text-align: center'
      canvas.style.cssText = 'width: 100%; touch-action: none'
      function show() {
        drawMap(canvas, place)
        address.textContent = addressOf(place)
      }
      canvas.onpointermove = ({ buttons, movementX, movementY }) => {
        if (!buttons) return
        const { latitude, longitude } = place
        place = { latitude: latitude + movementY / scale, longitude: longitude - movementX / scale }
        show()
      }
      requestAnimationFrame(show)
      return [button('Choose', () => choose({ ...place, address: addressOf(place) }))]
    }),
}
