/**
 * This is the content of the introduction to the guest list tools: one short step without a film,
 * and a carousel of four steps with one each. Small helpers build the paths of films and posters,
 * in pairs for wide and narrow windows, from the names of the files.
 */
const MEDIA = '/assets/videos/rsvp-popup-videos'

const onBoth = (folder: string, desktop: string, mobile: string) => ({
  desktop: `${folder}/${desktop}`,
  mobile: `${folder}/${mobile}`,
})
/**
 * For example, videos('Second').mobile is "/assets/videos/rsvp-popup-videos/SecondFrameMob.mp4".
 */
const videos = (frame: string) => onBoth(MEDIA, `${frame}FrameDesk.mp4`, `${frame}FrameMob.mp4`)
/**
 * The last two parameters are for posters whose endings differ: the second step passes
 * "DesktopOPTION2" and gets a name ending in "_DesktopOPTION2.webp".
 */
const posters = (name: string, desktop = 'Desktop', mobile = 'Mobile') =>
  onBoth(`${MEDIA}/posters`, `${name}_${desktop}.webp`, `${name}_${mobile}.webp`)

/**
 * `film` holds a video and its poster, each with a path for both window sizes, so a step has
 * either all four files or none.
 */
export interface IntroStep {
  title: string
  /** The paragraphs of the text. */
  text: string[]
  /** Without a video the step shows a picture. */
  film?: Record<'media' | 'poster', ReturnType<typeof onBoth>>
}

export const singleStep: IntroStep = {
  title: 'Collect Guest Info, Send RSVPs, and Stay Organized',
  text: [
    'Upload a list or share a contact form to gather info, invite guests, and track replies in one place.',
  ],
}

/**
 * The steps are shown in this order, and the collector test expects the second film after one
 * "Next" and the end after the fourth step.
 */
export const carouselSteps: IntroStep[] = [
  {
    title: 'Easily Collect Contacts, Send RSVPs, and Stay Organized',
    text: [
      'Whether you’ve got a full guest list or just a few names, we’ll help you gather contact info, invite guests, and track RSVP responses all in one place.',
    ],
    film: { media: videos('First'), poster: posters('Frame_1EasilyCollectContacts') },
  },
  {
    title: 'Make It Simple with Contact Collector',
    text: [
      'Missing contact info? No problem. Share your contact collector link to quickly gather addresses, names, e-mails, and phone numbers from your guests.',
    ],
    film: {
      media: videos('Second'),
      poster: posters('Frame2_StartwithContactCollector', 'DesktopOPTION2', 'Mobile_OPTION2'),
    },
  },
  {
    title: 'Upload Your Guest List',
    text: [
      'Already have a list? Upload it!',
      'You can upload your guest list or build it as you go. Share your contact collector to fill in the gaps.',
    ],
    film: { media: videos('Third'), poster: posters('Frame3_UploadYourGuestlist') },
  },
  {
    title: 'Share Your RSVP Link & Track Responses',
    text: [
      'Make it easy for guests to reply.',
      'Add a QR code to your invites or send an RSVP link via text or email. All responses are tracked in your Wishvale dashboard.',
    ],
    film: { media: videos('Fourth'), poster: posters('Frame4_ShareYourRSVPLink&TrackResponses') },
  },
]
