/*
 * Turns each choice in the design editor into steps, each a request together with the fields it
 * changes. The same changes serve three purposes: they are laid over the saved data while a
 * request is under way, compared with it to tell whether a choice is already in effect, and merged
 * into the record by withChanges once it is accepted. dataOf flattens the record for this, and
 * withChanges puts the two cover settings back into their nested object.
 */
import type {
  DesignBackground,
  DesignChoices,
  DesignEntry,
  DesignPreset,
  DesignSelection,
  DesignTheme,
  ItemLayout,
} from '@/shell/records/classicDesign'
import { isSame } from '@/shell/forms/values'
import { App } from '../../shell/app'

/** Everything that the editor changes: the design, and two settings of the couple's own cover photo. */
export interface DesignData extends DesignChoices {
  cover_fill: number
  cover_slideshow: number
}

/** A request for a choice, with the fields that it changes. */
export interface Step {
  path: string
  /**
   * A step without a method is sent as a get.
   */
  method?: 'get' | 'post'
  data?: object
  /**
   * Must name everything the request alters, since these fields are what gets shown and stored
   * without asking the server again.
   */
  changes: Partial<DesignData>
}

const OWN_LEVEL = 4
export const OWN_COVER = { id: -1, class: 'customcover' }

/** Parts that the couple chooses have their own level. */
const ownLevel = () => ({
  previewlevel: OWN_LEVEL,
  previewlevelclass: App.levelData.levels.find(({ id }) => id === OWN_LEVEL)?.class ?? '',
})

/**
 * Limits dataOf to the properties that the editor handles; one missing here would be undefined in
 * the data even if the record has it.
 */
const designProperties = [
  ...(['enabledlevel', 'enabledlevelclass', 'previewlevel', 'previewlevelclass'] as const),
  ...(['etheme', 'ethemeclass', 'theme', 'themeclass'] as const),
  ...(['background', 'backgroundclass', 'pattern', 'color', 'colorclass', 'font', 'fontclass'] as const),
  'item_layout' as const,
]

/**
 * The cover settings become numbers so that they compare equal to those in the steps. Without a
 * customcover, fill becomes 0 and slideshow becomes 1.
 */
export function dataOf(selection: DesignSelection): DesignData {
  const design = Object.fromEntries(designProperties.map((name) => [name, selection[name]]))
  return {
    ...(design as unknown as DesignChoices),
    cover_fill: Number(selection.customcover?.fill ?? false),
    cover_slideshow: Number(selection.customcover?.slideshow ?? true),
  }
}

/** The new selection after a saved change. */
export function withChanges(
  selection: DesignSelection,
  { cover_fill, cover_slideshow, ...design }: Partial<DesignData>,
): DesignSelection {
  // A record without a cover photo keeps none. A setting that is not part of the change is left
  // out of the spread, because an explicit undefined would overwrite the stored value.
  const cover = selection.customcover && {
    ...selection.customcover,
    ...(cover_fill === undefined ? {} : { fill: cover_fill }),
    ...(cover_slideshow === undefined ? {} : { slideshow: cover_slideshow }),
  }
  return { ...selection, ...design, customcover: cover }
}

/** Whether the design has everything that these steps change. */
export const isChosen = (steps: Step[], design: DesignData) =>
  steps.every(({ changes }) => isSame({ ...design, ...changes }, design))

/** The current cover. */
export const coverOf = (data: DesignData): Omit<DesignEntry, 'name'> =>
  data.previewlevel === 3
    ? { id: data.theme, class: data.themeclass }
    : { id: data.etheme, class: data.ethemeclass }

/**
 * A record without a layout counts as a list.
 */
export const layoutOf = ({ item_layout }: DesignData): ItemLayout => item_layout ?? 'LIST'

const coverStep = ({ id, class: ethemeclass }: Omit<DesignEntry, 'name'>): Step => ({
  path: `/SendInfo/templates?j=1&etid=${id}`,
  changes: { etheme: id, ethemeclass },
})

/**
 * Saves the theme first and then the same design as the cover, so coverOf gives the same result at
 * level 3 and at any other. The steps are separate requests, so the second can fail after the
 * first was saved.
 */
export const chooseTheme = (theme: DesignTheme): Step[] => [
  {
    path: `/SendInfo/templates?j=1&tid=${theme.id}`,
    changes: { theme: theme.id, themeclass: theme.class },
  },
  coverStep(theme),
]

export const chooseOwnCover = (): Step[] => [coverStep(OWN_COVER)]

/**
 * The level is part of the changes because a part chosen singly moves the design to level 4;
 * ownLevel is called here, at the time of the choice, as it reads the loaded level data.
 */
export const chooseBackground = ({ id, class: backgroundclass, pattern }: DesignBackground): Step[] => [
  {
    path: `/SendInfo/background?j=1&bid=${id}`,
    changes: { ...ownLevel(), background: id, backgroundclass, pattern },
  },
]

export const chooseColors = ({ id, class: colorclass }: DesignEntry): Step[] => [
  { path: `/SendInfo/colors?j=1&cid=${id}`, changes: { ...ownLevel(), color: id, colorclass } },
]

export const chooseFont = ({ id, class: fontclass }: DesignEntry): Step[] => [
  { path: `/SendInfo/font?j=1&fid=${id}`, changes: { ...ownLevel(), font: id, fontclass } },
]

export const chooseLayout = (layout: ItemLayout): Step[] => [
  {
    path: `/SendInfo/item_layout?j=1&item_layout=${layout}`,
    changes: { ...ownLevel(), item_layout: layout },
  },
]

/**
 * One request covers all parts, so they are accepted or refused together. The theme and the layout
 * are not among the changes, and the cover is shown from etheme because the level becomes 4.
 */
export const choosePreset = (preset: DesignPreset): Step[] => [
  {
    path: `/SendInfo/preset?j=1&pid=${preset.id}`,
    changes: {
      ...ownLevel(),
      etheme: preset.templateid,
      ethemeclass: preset.tclass,
      background: preset.backgroundid,
      backgroundclass: preset.bclass,
      pattern: preset.pattern,
      color: preset.colorid,
      colorclass: preset.cclass,
      font: preset.fontid,
      fontclass: preset.fclass,
    },
  },
]

/**
 * The number goes into both the path and the changes: true gives fill=1 and a cover_fill of 1.
 */
export const fillCover = (isFilled: boolean): Step[] => [
  {
    path: `/SendInfo/fillcover?j=1&fill=${Number(isFilled)}`,
    method: 'post',
    data: { a: '' },
    changes: { cover_fill: Number(isFilled) },
  },
]

export const showSlideshow = (isShown: boolean): Step[] => [
  {
    path: `/SendInfo/toggleslideshow?j=1&show=${Number(isShown)}`,
    changes: { cover_slideshow: Number(isShown) },
  },
]
