import { useText } from '@core/i18n/useText'
import type { EmblaCarouselType } from 'embla-carousel'
import { ChevronLeft, ChevronRight } from 'lucide-react'
import { Children, type ReactNode, useEffect, useRef, useState } from 'react'
import { autoplay, reducedMotion } from './autoplay'
import styles from './Carousel.module.css'
import { slideIn } from './slideIn'
import { useLateModule } from './useLateModule'

const loadLibrary = () => import('embla-carousel')

type Turn = 'scrollPrev' | 'scrollNext'

interface CarouselProps {
  slides: readonly ReactNode[]
  /** With 1.1 the neighbours show at the edges. */
  perView?: number
  /** Autoplay interval in ms. After the last slide comes the first. */
  every?: number
  /** After the last slide comes the first, before the first the last. */
  loop?: boolean
  /** Buttons that turn the slides. */
  arrows?: boolean
  /** Called with the index of each slide that comes into view. */
  onSlide?(index: number): void
}

/** Slides side by side, which the user swipes. Autoplay waits while a slide is touched or has the focus. */
export function Carousel({ slides, perView = 1, every, loop = false, arrows = false, onSlide }: CarouselProps) {
  const text = useText()
  const viewport = useRef<HTMLDivElement>(null)
  // The slides stand in their places without the library, which moves them.
  const library = useLateModule(loadLibrary)
  const [carousel, setCarousel] = useState<EmblaCarouselType>()
  /** What the user has tapped before the library was there. */
  const early = useRef<Turn[]>([])

  useEffect(() => {
    if (!library || !viewport.current) return
    const attached = library.default(viewport.current, {
      loop,
      // Centres the outer slides, too.
      containScroll: false,
      breakpoints: { [reducedMotion]: { duration: 0 } },
    })
    setCarousel(attached)
    return () => attached.destroy()
  }, [library, loop])

  useEffect(() => {
    if (!carousel || !onSlide) return
    const report = () => onSlide(carousel.selectedScrollSnap())
    carousel.on('select', report)
    return () => void carousel.off('select', report)
  }, [carousel, onSlide])

  // After the effect above, so that `onSlide` gets these too.
  useEffect(() => {
    if (carousel) for (const turn of early.current.splice(0)) carousel[turn]()
  }, [carousel])
  const scroll = (turn: Turn) => {
    if (carousel) carousel[turn]()
    else early.current.push(turn)
  }

  useEffect(() => {
    if (!carousel || !every) return
    const { restart, stop } = autoplay(carousel.rootNode(), every, () => {
      const next = carousel.canScrollNext() ? carousel.selectedScrollSnap() + 1 : 0
      const slide = carousel.slideNodes()[next]
      const before = slide?.getBoundingClientRect().left ?? 0
      const jump = true
      carousel.scrollTo(next, jump)
      const after = slide?.getBoundingClientRect().left ?? 0
      slideIn(carousel.containerNode(), `${before - after}px`)
    })
    // A slide that the user has turned to stays as long as any other.
    carousel.on('select', restart)
    return () => {
      stop()
      carousel.off('select', restart)
    }
  }, [carousel, every])

  return (
    <div className={styles['carousel']}>
      {arrows && (
        <button
          type="button"
          className="icon-button"
          aria-label={text('app.previous')}
          onClick={() => scroll('scrollPrev')}
        >
          <ChevronLeft className="icon" />
        </button>
      )}
      <div ref={viewport} className={styles['viewport']}>
        {/* Centred before the first paint; later the carousel moves it. */}
        <div className={styles['slides']} style={{ transform: `translateX(${(100 - 100 / perView) / 2}%)` }}>
          {Children.map(slides, slide => (
            <div className={styles['slide']} style={{ flexBasis: `${100 / perView}%` }}>
              {slide}
            </div>
          ))}
        </div>
      </div>
      {arrows && (
        <button
          type="button"
          className="icon-button"
          aria-label={text('app.next')}
          onClick={() => scroll('scrollNext')}
        >
          <ChevronRight className="icon" />
        </button>
      )}
    </div>
  )
}
