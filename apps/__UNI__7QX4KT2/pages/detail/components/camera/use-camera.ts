import { computed, ref, type ShallowRef } from 'vue'
import type { ActionTaker, ViewEvent } from '@platform/host'
import { usePage } from '@platform/page'
import type { Recording } from './recordings'
import { useLive } from './use-live'
import { useLiveControls } from './use-live-controls'
import { usePlayback } from './use-playback'

/** The camera view with all that it does: the live picture, or a recording in its place. */
export function useCamera(view: Readonly<ShallowRef<ActionTaker | null>>) {
  const getView = () => view.value
  const live = useLive(getView, () => controls.end())
  const controls = useLiveControls(getView, () => live.isPlaying.value)
  const playback = usePlayback(getView)

  // Nothing runs on behind a page that isn't seen.
  usePage({ hide: live.rest, unload: live.rest })

  return {
    view,
    live,
    controls,
    playback,
    /** The page shows, and its camera can be reached. */
    resume: () => playback.isOn.value || live.start(),
    hear({ code }: ViewEvent) {
      live.hear(code)
      playback.hear(code)
    },
    play(recording: Recording) {
      live.rest()
      playback.play(recording)
    },
    showLive() {
      if (!playback.isOn.value) return
      playback.stop()
      live.start()
    },
  }
}

export type Camera = ReturnType<typeof useCamera>

/** Controls over the picture: a tap shows them, and they go by themselves. */
export function useFadingLayer() {
  const page = usePage()
  const isShown = ref(false)
  let cancel = () => {}
  const hide = () => {
    cancel()
    isShown.value = false
  }
  return {
    isShown: computed(() => isShown.value),
    hide,
    toggle() {
      if (isShown.value) return hide()
      isShown.value = true
      cancel = page.after(5000, hide)
    },
  }
}
