import './styles/theme.scss'
import { startGuestSite } from '@/app/site/page/startGuestSite'
import { keepFocus } from '@/ui/keptFocus'
import { keepTranslationsCurrent } from '@/ui/translatedText'

keepFocus()
keepTranslationsCurrent()
startGuestSite()
