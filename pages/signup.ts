import './styles/theme.scss'
import { startWebAnalytics } from '@/shell/native/trackGA'
import { classicPageReady } from '@/shell/pageReady'
import { fetchFirstScreen } from '@/signup/classic/renderApp'
import { startSignup } from '@/signup/classic/start'
import { keepFocus } from '@/ui/keptFocus'
import { keepTranslationsCurrent } from '@/ui/translatedText'

keepFocus()
keepTranslationsCurrent()
fetchFirstScreen()
void classicPageReady(startWebAnalytics).then(startSignup)
